/*
 * Points every seat here to the same adviser address: as a link, or for 1281 as a QR code drawn
 * from it.
 */
import { qrCode } from '../pictures/pictures'
import { seats, type Seat } from '../protocol/answers'
import { adviser, adviserHeadline } from '../world/home/campaigns'

const reportAdviser: Seat = {
  name: '测评报告备考咨询师',
  content: [{ text: '制定专属备考计划', url: adviser, popList: adviserHeadline('制定专属备考计划') }],
}

/**
 * Stands under three numbers below, as `reportAdviser` does under two: a new wording changes them
 * all.
 */
const lostPoints: Seat = {
  name: '测试报告加微',
  content: [{ text: '添加老师微信，一对一分析失分原因', url: adviser }],
}

export default seats({
  1072: lostPoints,
  1178: {
    name: '交卷后加微',
    content: [{ title: '交卷成功', text: '添加学习规划师，获取针对本次成绩的复习建议', url: adviser }],
  },
  1182: { name: '模考备考群', content: [{ text: '考完和同场考生对答案，老师在群里答疑', url: adviser }] },
  1183: { name: '测评列表课程规划师', content: [{ text: '获取备考方案', url: adviser }] },
  1190: reportAdviser,
  1367: reportAdviser,
  1281: { name: '学习规划师二维码', content: [{ imgUrl: qrCode(adviser) }] },
  1415: lostPoints,
  1434: lostPoints,
})

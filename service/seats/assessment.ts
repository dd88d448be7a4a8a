import { config } from '@/config'
import { qrCode, strip } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { hasBookedNext, isNextHeld } from '../world/assessment/estimates'
import { nextAssessment, vocabularyHome } from '../world/home/homeEntries'

const contact = `${config.wechat.contactLink}joint-exam`
const group = qrCode(`${config.hosts.wxH5Url}/group/joint-exam`)

const adviser = { name: '估分页添加老师', content: [{ text: '添加老师##一对一择校', url: contact }] }
const studyGroup = { name: '估分页交流群', content: [{ text: '复试交流群##扫码加入', imgUrl: group }] }

const below = (title: string, note: string, url: string) => ({
  title,
  url,
  imgUrl: strip({ title, note, motif: 'pens', width: 343, height: 91 }),
})

const tip = (title: string, conclusion: string, advice: string) => ({
  title,
  popList: [{ val: advice }, { val: conclusion }],
})

export default seats({
  1123: adviser,
  1101: adviser,
  1124: studyGroup,
  1046: studyGroup,
  1125: ({ world, learner }) => ({
    name: '估分首页通栏',
    content: [
      below('复试要考口语，单词别停', '每天十个，等成绩时也在进步', vocabularyHome),
      ...(isNextHeld(world) || hasBookedNext(world, learner)
        ? []
        : [below('下一场联考，估分先预约', '开放时第一时间提醒您', nextAssessment)]),
    ],
  }),
  1126: {
    name: '估分预约成功',
    content: [
      {
        url: qrCode(contact),
        popList: [
          { type: 'title', val: '预约成功' },
          { type: 'txt', val: '估分开放时第一时间通知您' },
          { type: 'txt', val: '添加老师，了解历年分数线' },
        ],
      },
    ],
  },
  1127: { name: '真题更新中', content: [{ url: qrCode(contact), popList: [{ type: 'title', val: '添加老师' }] }] },
  1128: { name: '报录分析添加老师', content: [{ text: '请老师解读这份分析', url: contact }] },
  1130: {
    name: '通过率建议',
    content: [
      tip('L', '较低', '总分或单科还没有达到该校的复试线。请尽早了解调剂政策，同时留意国家线。'),
      tip('M', '中等', '已过该校的复试线，但领先不多。请认真准备复试，同时关注调剂信息。'),
      tip('H', '较高', '明显高于该校的复试线。现在就可以准备英语口语和综合面试。'),
      tip('U', '暂无法评估', '该校还没有往年的分数线。请参考国家线，并留意学校的招生通知。'),
    ],
  },
})

import { seats } from '../protocol/answers'
import { adviser } from '../world/campaigns'

export default seats({
  1182: { name: '模考备考群', content: [{ text: '考完和同场考生对答案，老师在群里答疑', url: adviser }] },
  1183: { name: '测评列表课程规划师', content: [{ text: '获取备考方案', url: adviser }] },
  1190: { name: '测评报告备考咨询师', content: [{ text: '领取专属备考计划', url: adviser }] },
})

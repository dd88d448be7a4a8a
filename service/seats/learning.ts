import { seats, type Seat } from '../protocol/answers'
import { adviser, adviserHeadline } from '../world/home/campaigns'

const planHelp = '添加老师，制定学习计划'
const planner: Seat = { name: '学习计划顾问', content: [{ text: planHelp, url: adviser }] }

export default seats({
  1172: planner,
  1380: planner,
  /** In one edition for both places. */
  1371: { name: '学习中心顾问', content: [{ text: planHelp, url: adviser, popList: adviserHeadline('制定学习计划') }] },
  1418: { name: '伴学顾问', content: [{ title: '找老师聊聊复习安排', url: adviser, linkType: 'cuslink' }] },
})

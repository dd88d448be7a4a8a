import { appHelpOn, atService, everydayOn } from '../tutor/everyday'
import { plainly } from '../tutor/wording'
import { records } from '../world'
import { cast } from './people'

export type FeedbackKind = 'suggestion' | 'complaint'

/** What a learner has written to customer service. Its reply is here from the start, and shows when its time has come. */
interface Ticket {
  id: number
  learnerId: number
  kind: FeedbackKind
  typeName: string
  content: string
  /** Pictures, joined by ",". */
  attach: string
  time: string
  reply: string
  repliedAt: string
}

export const typeNames: Record<FeedbackKind, string[]> = {
  suggestion: ['功能建议', '题目与解析', '课程内容', '其他'],
  complaint: ['服务态度', '课程质量', '订单与退费', '教材物流', '其他'],
}

const thanksForProposal = '谢谢你的建议，我们已转给负责的同事。'

const usualReplies: Record<FeedbackKind, string> = {
  suggestion: '谢谢你的反馈，我们已转给负责的同事。',
  complaint: '很抱歉给你带来不便。我们已核实情况，并提醒了负责的同事改进。',
}

/** Orders differ in their buttons by how they were paid and, where a school enrols its learners, have none. */
const withoutButton = `订单上没有这个按钮的，${atService}。`

/** What can be said at once, whatever type was chosen: nobody should wait for a call. */
const repliesByTopic = [
  {
    // The coins themselves, not what was bought with them.
    words:
      /^(?!.*([课班卷书学]|题库|订单|退不?出|用.{0,3}澜岳币|退[款费]?[是到成回].{0,3}澜岳币)).*((澜岳币|余额|充[值错多]).*(退|提现)|退.*(澜岳币|充值))/,
    reply: `澜岳币充值后不支持提现和退费，余额长期有效，可以留着以后购买课程和题库。有疑问的，${atService}。`,
  },
  {
    typeName: '订单与退费',
    words: /退[款费课钱]|[能以想要么请]退(?![出回步群休后订格]|到[上首开前]|不出|全屏|.{0,3}[秒步页])/,
    reply:
      '订单和退费由售后课程顾问办理。请在“我的订单”中点击这笔订单的“申请售后”，添加顾问并说明原因；申请全额退费的，请在开课七日内联系。' +
      withoutButton,
  },
  {
    typeName: '教材物流',
    words:
      /^(?!.*证书).*((没有?|未|迟迟|什么时候).{0,3}(发货|寄|收到(书|教材))|(书|教材|快递|包裹).{0,3}[没未]有?(收到|到|寄|发货))/,
    reply:
      '很抱歉给你带来不便。教材在填写收货地址后三个工作日内寄出，可在“我的订单”中查看物流；缺页、破损或地址有误的，请点击那里的“申请售后”。' +
      withoutButton,
  },
  {
    typeName: '订单与退费',
    words: /开.{0,3}发票|发票.{0,4}(开|哪|怎么)/,
    reply: '请在“我的订单”中点击这笔订单的“申请发票”，填写抬头。' + withoutButton,
  },
  {
    typeName: '订单与退费',
    words: /延期|(课程?|题库).{0,4}([过到]期|有效期|看多久)/,
    reply:
      '有效期写在“我的订单”里。因工作或健康原因无法按期学完课程的，可在有效期内点击那里的“延期申请”，申请一次延期；单独购买的题库和试卷不能延期。' +
      withoutButton,
  },
]

/** Who proposes something wants it heard, not explained. */
const hopes = /希望|建议|能不能(加|增加|改|按|把|让)/

export function replyTo(kind: FeedbackKind, typeName: string, content: string) {
  const asked = plainly(content)
  const topic =
    repliesByTopic.find(({ words }) => words.test(asked)) ?? repliesByTopic.find((each) => each.typeName === typeName)
  if (topic) return topic.reply
  if (kind === 'suggestion' && hopes.test(asked)) return thanksForProposal
  // The other types report what is amiss in the app, a question or a lesson. None of them asks about an exam.
  const helpOn = typeName === '其他' ? everydayOn : appHelpOn
  return (kind === 'suggestion' && helpOn(asked)) || `${usualReplies[kind]}需要马上得到答复的问题，${atService}。`
}

export const tickets = records<Ticket>('tickets', (world) => [
  {
    id: 1,
    learnerId: cast.enrolled.id,
    kind: 'suggestion',
    typeName: '功能建议',
    content: '希望错题本可以按知识点筛选，考前集中复习会更方便。',
    attach: '',
    time: world.day(-20, '21:16'),
    reply: '已经可以了：在错题本顶部点“按知识点”即可。谢谢你的建议！',
    repliedAt: world.day(-18, '10:05'),
  },
  {
    id: 2,
    learnerId: cast.enrolled.id,
    kind: 'complaint',
    typeName: '教材物流',
    content: '教材下单五天了还没有发货，影响了第一周的学习。',
    attach: '',
    time: world.day(-41, '09:30'),
    reply: '很抱歉让你久等。教材已于今天加急寄出，电子讲义可先在课程资料中查看。',
    repliedAt: world.day(-41, '14:12'),
  },
])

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

const thanks = '谢谢你的反馈，我们已转给负责的同事。'
const apology = '很抱歉给你带来不便。我们已核实情况，并提醒了负责的同事改进。'
const inOrders = '请在“我的订单”中点击这笔订单的“申请售后”，添加售后顾问并说明原因。'

/** What customer service replies, by the type that the learner chose. */
export const usualReplies: Record<FeedbackKind, Record<string, string>> = {
  suggestion: { 功能建议: thanks, 题目与解析: thanks, 课程内容: thanks, 其他: thanks },
  complaint: {
    服务态度: apology,
    课程质量: apology,
    订单与退费: `订单和退费由售后课程顾问办理。${inOrders}`,
    教材物流: `单独购买的教材，在填写收货地址后三个工作日内寄出，可在“我的订单”中查看物流。缺页、破损或地址有误的，${inOrders}`,
    其他: apology,
  },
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

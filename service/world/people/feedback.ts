import { practicalOn, topicOf } from '../tutor/everyday'
import { atService, deliveries, refunds, theApp, theShop } from '../tutor/everydayTopics'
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

/** Whatever is written under these types. */
const usualTopics: Record<string, { says: string } | undefined> = { 订单与退费: refunds, 教材物流: deliveries }

/** Who proposes something wants it heard, not explained. */
const hopes = /希望|建议|能不能(加|增加|改|按|把|让)/

/** What can be said at once is: nobody should wait for a call. */
export function replyTo(kind: FeedbackKind, typeName: string, content: string) {
  const asked = plainly(content)
  // Whoever complains tells a story first: what they want may be in one clause of it.
  const found = topicOf(asked) ?? topicOf(asked.replace(/[，,；;\s]+/g, '。'))
  const isWish = kind === 'suggestion' && hopes.test(asked)
  if (isWish && found?.opening) return thanksForProposal
  const ofShop = theShop.find((each) => each === found?.topic)
  const reply = ofShop?.says ? found!.opening + ofShop.says : usualTopics[typeName]?.says
  if (reply) return reply
  if (isWish) return thanksForProposal
  // The other types report what is amiss in the app, a question or a lesson. None of them asks about an exam.
  const isAnswered =
    kind === 'suggestion' && !ofShop && (typeName === '其他' || theApp.some((each) => each === found?.topic))
  return (isAnswered && practicalOn(asked)) || `${usualReplies[kind]}需要马上得到答复的问题，${atService}。`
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

/*
 * Decides, call by call, which offers a learner sees around the exercises. `forNewcomers` wraps a
 * seat into a function that yields it only at level L0 for the `envId` of the call, and null
 * otherwise. `unlocking` and `toFirstTest` check conditions of their own before they hand the call
 * to such a function. Seats written without the wrapper don't depend on the level.
 */
import { link } from '@/config/link'
import { seats, type Context, type Seat } from '../protocol/answers'
import { logsOf } from '../world/bank/attempts/ownLogs'
import { evaluationsOf } from '../world/bank/evaluations'
import { levelOf } from '../world/courses/rights'
import { adviser, adviserHeadline } from '../world/home/campaigns'
import { bankProductFor, productAddress } from '../world/shop/products'

/** Offers to learners who haven't bought the exam's course yet. */
const forNewcomers =
  (seat: Seat) =>
  ({ world, learner, params }: Context) =>
    levelOf(world, learner, String(params['envId'])) === 'L0' ? seat : null

/** Whoever wants to unlock all of it is led to what does. */
function unlocking(call: Context): Seat | null {
  const product = bankProductFor(call.world, String(call.params['envId']))
  if (!product) return null
  const item = { text: '解锁全部题库', url: productAddress(product), linkType: 'mini' } as const
  // Wrapped anew at each call, unlike `planner`, because the link depends on the product found for
  // this exam.
  return forNewcomers({ name: '知识点练习解锁', content: [item] })(call)
}

const planner = forNewcomers({
  name: '课程规划师',
  content: [{ text: '了解完整题库怎样开通', url: adviser, popList: adviserHeadline('了解完整题库怎样开通') }],
})

const firstTest = forNewcomers({
  name: '个性化推荐一',
  content: [
    { text: '先测一测', popList: [{ val: '15 题找出薄弱环节' }], url: link('/subView/land/main/evaluat/evaluat') },
  ],
})

/** Until the learner has been tested once. */
function toFirstTest(call: Context): Seat | null {
  const evaluations = evaluationsOf(call.world, String(call.params['envId']))
  // Only a finished attempt at one of this exam's evaluations counts: one broken off, or one
  // finished for another exam, leaves the offer standing.
  const isTested = logsOf(call.world, call.learner).some(
    ({ actId, workState }) => workState === 'End' && evaluations.some(({ id }) => id === actId),
  )
  // An exam without evaluations gives null, as there would be no test to lead to.
  return evaluations.length && !isTested ? firstTest(call) : null
}

export default seats({
  1164: toFirstTest,
  1165: forNewcomers({
    name: '个性化推荐二',
    content: [
      {
        text: '真题精练',
        popList: [{ val: '成套练，题题有解析' }],
        url: link('/subView/exam/main/pastExamPaper/pastExamPaper'),
      },
    ],
  }),
  1173: {
    name: '搜题问老师',
    content: [{ text: '没搜到想要的题', url: adviser, popList: adviserHeadline('题目和资料，都可以问') }],
  },
  1375: planner,
  1381: unlocking,
  1385: { name: '报告页备考群', content: [{ text: '和同期考生一起打卡，每天有老师答疑', url: adviser }] },
  1386: planner,
  1387: { name: '无权限联系客服', content: [{ text: '开通题库权限', url: adviser }] },
})

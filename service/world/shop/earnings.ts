/*
 * Works out what a learner's activity is worth in beans and in gold. Each helper reads the records
 * of one kind of activity and turns them into earnings, without storing anything; the two exported
 * functions join the helpers' lists for their currency. The ledger calls such a function whenever
 * an account is used and adds the earnings whose `about` it has no entry for yet. An `about` must
 * therefore stay the same from call to call, or the same deed is paid again.
 */
import { contestPhases, paperTypes } from '@/config/kinds'
import { shitisOf, isWorked, type PaperLog } from '../bank/attempts/attempt'
import { allLogsOf } from '../bank/attempts/ownLogs'
import { rankingOf } from '../bank/attempts/ranking'
import { contestOf, phaseOf } from '../contests/contests'
import { attendedOpenClasses } from '../courses/completion'
import { fixedDate } from '../cycles'
import { checkInsOf, fullRuns } from '../learning/checkIns'
import { learners, type Learner } from '../people/people'
import { timeText } from '../time'
import type { World } from '../world'
import type { Earning } from './ledger'
import { isRecharge, orders } from './orders'

/** What is given in beans and in gold. A yuan that was paid gives a bean. */
export const beansFor = {
  registration: 50,
  openClass: 20,
  runs: { 7: 40, 30: 260 },
  ranks: { 3: 300, 20: 100, 100: 30 },
}
const goldFor = { registration: 15, mockPaper: 30, runs: { 30: 100 } }

/**
 * Dated by the payment, not the order. The paid amount is in hundredths and rounds down: 29,850
 * gives 298 beans. Less than a yuan gives 0, which is dropped at the end.
 */
const forPurchases = (world: World, learner: Learner): Earning[] =>
  orders(world, learner)
    .filter((order) => order.payment && !isRecharge(order))
    .map(({ id, payment }) => ({
      about: `order ${id}`,
      amount: Math.floor(payment!.amount / 100),
      summary: '购买课程',
      time: timeText(new Date(payment!.at)),
    }))

const forOpenClasses = (world: World, learner: Learner): Earning[] =>
  attendedOpenClasses(world, learner).map(({ id, time }) => ({
    about: `open class ${id}`,
    amount: beansFor.openClass,
    summary: '参加公开课',
    time,
  }))

/** The prizes of the contests that an exam advertises. The final ranking is known once they are over. */
const forContests = (world: World, learner: Learner): Earning[] =>
  allLogsOf(world, learner).flatMap(({ isRanked, actId }) => {
    const contest = isRanked && contestOf(world, actId)
    if (!contest || !contest.isRound || phaseOf(world, contest) !== contestPhases.over) return []
    // A learner missing from the ranking gets index -1 and so place 0, which the next step turns
    // down.
    const place =
      1 + rankingOf(world, contest.actId, contest.papers[0]!).findIndex((each) => each.learnerId === learner.id)
    // Number-like keys are listed in ascending order, so the narrowest rank that fits wins: place
    // 15 fails 3, matches 20 and gets 100. Place 101 matches none and leaves `amount` undefined.
    const [, amount] = Object.entries(beansFor.ranks).find(([last]) => place > 0 && place <= Number(last)) ?? []
    if (!amount) return []
    const time = timeText(new Date(contest.end))
    return { about: `contest ${contest.actId}`, amount, summary: `${contest.title} 第 ${place} 名`, time }
  })

/** Runs are counted, not dated: one more answered day never makes an earlier run count again. */
const forRuns = (world: World, learner: Learner, amounts: Record<number, number>): Earning[] => {
  const checkIns = checkInsOf(world, learner)
  // `at` numbers the runs of one length, so 14 days in a row give "run 7 0" and "run 7 1", each
  // paid separately.
  return Object.entries(amounts).flatMap(([days, amount]) =>
    fullRuns(checkIns, Number(days)).map((time, at) => ({
      about: `run ${days} ${at}`,
      amount,
      summary: `连续打卡 ${days} 天`,
      time,
    })),
  )
}

/** Most of its questions were answered before it was handed in. */
const isDone = (log: PaperLog) => {
  // Exactly half isn't enough: of 10 questions 5 fail, as 10 > 10 is false, and 6 pass.
  const worked = Object.values(log.answers).filter(isWorked).length
  return log.workState === 'End' && log.endedBy !== 'restart' && worked * 2 > shitisOf(log).length
}

/** Each of the papers once, however often it is taken. */
const forMockPapers = (world: World, learner: Learner): Earning[] => {
  const done = allLogsOf(world, learner).filter((log) => log.paperType === paperTypes.mock && isDone(log))
  // A Map keeps the last value set for a key, so after reversing, the log that stands first in the
  // list wins. The ledger doesn't compare new earnings with each other, so two with one `about`
  // would both be paid.
  const first = new Map(done.toReversed().map((log) => [log.dataId, log]))
  return [...first.values()].map(({ dataId, endedAt }) => ({
    about: `mock paper ${dataId}`,
    amount: goldFor.mockPaper,
    summary: '完成模拟试卷',
    time: timeText(new Date(endedAt)),
  }))
}

const forRegistration = ({ registeredAt: time }: Learner, amount: number, summary: string): Earning => ({
  about: 'registration',
  amount,
  summary,
  time,
})

/** What was earned before the beginning stands in the accounts already. */
const sinceBeginning =
  (earningsOf: (world: World, learner: Learner) => Earning[]) => (world: World, holder: { id: number }) => {
    const learner = learners(world).byId(holder.id)
    // Times are compared as text, which works because year, month and day come first with fixed
    // widths. A holder who is no learner earns nothing.
    return learner ? earningsOf(world, learner).filter(({ amount, time }) => amount && time >= fixedDate(world, 0)) : []
  }

export const beanEarnings = sinceBeginning((world, learner) => [
  forRegistration(learner, beansFor.registration, '注册奖励'),
  ...forPurchases(world, learner),
  ...forOpenClasses(world, learner),
  ...forContests(world, learner),
  ...forRuns(world, learner, beansFor.runs),
])

export const goldEarnings = sinceBeginning((world, learner) => [
  forRegistration(learner, goldFor.registration, '新人奖励'),
  ...forMockPapers(world, learner),
  ...forRuns(world, learner, goldFor.runs),
])

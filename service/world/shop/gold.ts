import { refuse } from '../../protocol/answers'
import { cast } from '../people/people'
import type { World } from '../world'
import { goldEarnings } from './earnings'
import { ledger } from './ledger'

type Holder = { id: number }

const signingIn = { amount: 5, summary: '每日签到' }

/** What learners get for signing in and for practising, and spend on study materials. */
export const gold = ledger(
  'goldEntries',
  '金币不够',
  (world) =>
    [
      { learnerId: cast.enrolled.id, amount: 100, summary: '公开课听后感征集奖励', time: world.day(-12, '21:40') },
      { learnerId: cast.enrolled.id, amount: 30, summary: '完成模拟试卷', time: world.day(-8, '21:12') },
      ...[-6, -3, -2, -1].map((day) => ({ learnerId: cast.enrolled.id, ...signingIn, time: world.day(day, '07:32') })),
      { learnerId: cast.free.id, amount: 15, summary: '新人奖励', time: world.day(-3, '12:15') },
      { learnerId: cast.free.id, ...signingIn, time: world.day(-2, '12:10') },
    ].map((entry, at) => ({ id: at + 1, ...entry })),
  goldEarnings,
)

/** The days on which a learner signed in: the ledger is their only record. */
export const signedDays = (world: World, holder: Holder | null) =>
  gold.entries(world, holder).flatMap(({ summary, time }) => (summary === signingIn.summary ? time.slice(0, 10) : []))

export const hasSignedIn = (world: World, holder: Holder, distance = 0) =>
  signedDays(world, holder).includes(world.date(distance))

export function signIn(world: World, holder: Holder) {
  if (hasSignedIn(world, holder)) throw refuse('HAS_SIGNED', '今天已经签到过了')
  gold.credit(world, holder, signingIn.amount, signingIn.summary)
}

/** A run of days isn't broken before today is over. */
export function goldAccount(world: World, holder: Holder) {
  const last = hasSignedIn(world, holder) ? 0 : -1
  let signDay = 0
  while (hasSignedIn(world, holder, last - signDay)) signDay++
  return { surplusAmount: gold.balanceOf(world, holder), signDay }
}

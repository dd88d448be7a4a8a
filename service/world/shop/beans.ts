/*
 * Keeps the bean account: the ledger's entries are the only stored state, and totals, level and
 * beans about to expire are worked out from them on demand. Levels follow all that was ever
 * earned, the balance what is left. Times are compared as text throughout.
 */
import { cast } from '../people/people'
import { dayAfter } from '../time'
import type { World } from '../world'
import { beanEarnings } from './earnings'
import { ledger } from './ledger'

const { id: learnerId } = cast.enrolled

type Holder = { id: number }

/**
 * Days count from the world's own date, and negative amounts are spending. The rows aren't in
 * order of time: 5 is the oldest, and with 1 it is due to expire within thirty days.
 */
const seeds = (world: World) => [
  { id: 1, learnerId, amount: 120, summary: '参加公开课', time: world.day(-345, '20:30') },
  { id: 2, learnerId, amount: 1980, summary: '购买课程', time: world.day(-60, '21:08') },
  { id: 3, learnerId, amount: 260, summary: '公开课听后感征集奖励', time: world.day(-12, '07:40') },
  { id: 4, learnerId: cast.free.id, amount: 50, summary: '注册奖励', time: world.day(-3, '12:15') },
  { id: 5, learnerId, amount: 600, summary: '老学员回馈', time: world.day(-350, '10:00') },
  { id: 6, learnerId, amount: -300, summary: '兑换 错题整理活页本 A5', time: world.day(-20, '12:26') },
  { id: 7, learnerId, amount: -100, summary: '兑换 10 元专题课体验券', time: world.day(-9, '21:15') },
  { id: 8, learnerId, amount: -200, summary: '兑换 速干中性笔三支装', time: world.day(-1, '18:40') },
  { id: 9, learnerId: cast.free.id, amount: 200, summary: '新人任务奖励', time: world.day(-2, '19:05') },
]

/** What learners earn by studying, and spend in the mall within a year. */
export const beans = ledger('beanEntries', '澜岳豆余额不足', seeds, beanEarnings)

/** They can be spent for a year, to the end of its last day. */
export const expiryOf = (time: string) => `${dayAfter(time.slice(0, 10), 365)} 23:59:59`

const earnedUntil = (world: World, holder: Holder, until: string) =>
  beans
    .statementOf(world, holder)
    .reduce((sum, { amount, time }) => (amount > 0 && time <= until ? sum + amount : sum), 0)

/** Each begins at so many beans earned; spending doesn't lower it. */
export const memberLevels = [
  { levelCode: 'VIP0', levelName: '普通会员', from: 0 },
  { levelCode: 'VIP1', levelName: '青铜会员', from: 500 },
  { levelCode: 'VIP2', levelName: '白银会员', from: 2000 },
  { levelCode: 'VIP3', levelName: '黄金会员', from: 5000 },
  { levelCode: 'VIP4', levelName: '铂金会员', from: 10_000 },
  { levelCode: 'VIP5', levelName: '钻石会员', from: 20_000 },
] as const

/**
 * The list must stay in ascending order. Its first level begins at 0 and only gains are summed, so
 * an index is always found.
 */
export const levelIndexOf = (world: World, holder: Holder) =>
  memberLevels.findLastIndex(({ from }) => from <= earnedUntil(world, holder, world.now))

/** "Soon" is within thirty days. The oldest beans go first. */
export function beanAccount(world: World, holder: Holder) {
  const balanceCoin = beans.balanceOf(world, holder)
  const earned = earnedUntil(world, holder, world.now)
  const spent = earned - balanceCoin
  // What was earned over 335 days ago expires within thirty days, less what was spent since
  // spending uses the oldest first. From the seeds alone, the enrolled learner has 120 + 600 = 720
  // that old and 600 spent, so 120 are left. Zero is the floor when spending exceeds the old
  // beans.
  const expiringSoonCoin = Math.max(0, earnedUntil(world, holder, world.day(30 - 365)) - spent)
  const { levelCode, levelName } = memberLevels[levelIndexOf(world, holder)]!
  const next = memberLevels.find(({ from }) => from > earned)
  return {
    levelCode,
    levelName,
    currentAmount: earned,
    nextLevelAmount: next?.from ?? earned,
    nextLevelTip: next ? `再得 ${next.from - earned} 豆升级${next.levelName}` : '已是最高等级',
    balanceCoin,
    balanceCoinDisplay: String(balanceCoin),
    expiringSoonCoin,
    expiringSoonCoinDisplay: String(expiringSoonCoin),
  }
}

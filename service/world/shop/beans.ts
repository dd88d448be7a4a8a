import type { VipInfo } from '@/core/storage/learner'
import type { World } from '../world'
import { ledger } from './ledger'

type Holder = { id: number }

/** What learners earn by studying, and spend in the mall. */
export const beans = ledger('beanEntries', '澜岳豆余额不足', (world) => [
  { id: 1, learnerId: 1001, amount: 120, summary: '参加公开课', time: world.day(-345, '20:30') },
  { id: 2, learnerId: 1001, amount: 1980, summary: '购买课程', time: world.day(-60, '21:08') },
  { id: 3, learnerId: 1001, amount: 260, summary: '连续打卡三十天', time: world.day(-12, '07:40') },
  { id: 4, learnerId: 1002, amount: 50, summary: '注册奖励', time: world.day(-3, '12:15') },
])

/** Each begins at so many beans earned; spending doesn't lower it. */
const memberLevels = [
  { levelCode: 'VIP0', levelName: '普通会员', from: 0 },
  { levelCode: 'VIP1', levelName: '青铜会员', from: 500 },
  { levelCode: 'VIP2', levelName: '白银会员', from: 2000 },
  { levelCode: 'VIP3', levelName: '黄金会员', from: 5000 },
  { levelCode: 'VIP4', levelName: '铂金会员', from: 10_000 },
  { levelCode: 'VIP5', levelName: '钻石会员', from: 20_000 },
] as const

const earnedUntil = (world: World, holder: Holder, until: string) =>
  beans.entries(world, holder).reduce((sum, { amount, time }) => (amount > 0 && time <= until ? sum + amount : sum), 0)

/** Beans last a year, and the oldest are spent first. "Soon" is within thirty days. */
export function beanAccount(world: World, holder: Holder): VipInfo {
  const balanceCoin = beans.balanceOf(world, holder)
  const earned = earnedUntil(world, holder, world.now)
  const expiringSoonCoin = Math.max(0, earnedUntil(world, holder, world.day(30 - 365)) - (earned - balanceCoin))
  const { levelCode, levelName } = memberLevels.findLast(({ from }) => from <= earned)!
  return {
    levelCode,
    levelName,
    balanceCoin,
    balanceCoinDisplay: String(balanceCoin),
    expiringSoonCoin,
    expiringSoonCoinDisplay: String(expiringSoonCoin),
  }
}

/*
 * Lets learners exchange beans for goods. An exchange is checked for obstacles, paid from the bean
 * account, delivered as a parcel or a coupon, and kept as an order. These orders are also what
 * stock and personal limits are counted from, so no counter has to be kept in step with them.
 */
import { refuse } from '../../protocol/answers'
import { addresses } from '../people/addresses'
import { cast } from '../people/people'
import { records, type World } from '../world'
import { beans, levelIndexOf, memberLevels } from './beans'
import { giveCoupon } from './coupons'
import { goods, type Good } from './goods'
import { paysInCoins, type Asking } from './products'
import { expressNoOf, ship } from './shipments'

const { id: learnerId } = cast.enrolled

type Holder = { id: number }

export interface MallOrder {
  id: number
  learnerId: number
  goodId: number
  time: string
  /** Names the learner's wish, which may arrive more than once. */
  requestKey?: string
  expressNo?: string
  validUntil?: string
}

export const mallOrders = records<MallOrder>('mallOrders', (world) => [
  { id: 1, learnerId, goodId: 3, time: world.day(-20, '12:26'), expressNo: expressNoOf({ id: 2 }) },
  { id: 2, learnerId, goodId: 10, time: world.day(-9, '21:15'), validUntil: world.day(6, '23:59:59') },
  { id: 3, learnerId, goodId: 7, time: world.day(-1, '18:40'), expressNo: expressNoOf({ id: 3 }) },
])

/** Beans don't come back, so nobody is offered a coupon that their phone can't use. */
export const goodsFor = (call: Asking) => goods.filter(({ coupon }) => !coupon || !paysInCoins(call))

const piecesIn = (orders: readonly MallOrder[], good: Good) => orders.filter(({ goodId }) => goodId === good.id).length

/**
 * Counts the orders of all learners, while the limit below counts only the holder's own.
 */
export const stockOf = (world: World, good: Good) => good.supply - piecesIn(mallOrders(world), good)

/** Why a learner can't have a good; empty when nothing stands in the way. */
export function obstacleTo(world: World, holder: Holder, good: Good) {
  // Without a level anybody may have the good, and without a limit as many as there are. The
  // checks run in order, so only the first obstacle is named: a sold-out good says so even to a
  // learner short of beans.
  const { level = 0, limit = Infinity } = good
  if (stockOf(world, good) <= 0) return '补货中'
  if (levelIndexOf(world, holder) < level) return `${memberLevels[level]!.levelName}及以上可兑`
  if (piecesIn(mallOrders(world, holder), good) >= limit) return '已达兑换上限'
  return beans.balanceOf(world, holder) < good.price ? '澜岳豆余额不足' : ''
}

/**
 * Gives back the field by which the order shows its delivery: a parcel number for posted goods, an
 * end date for coupons.
 */
function deliver(world: World, holder: Holder, { name, coupon }: Good) {
  if (!coupon) return { expressNo: ship(world, holder, name) }
  // A 30-day coupon lasts to the end of the thirtieth day from today. Its yuan become hundredths
  // below, 30 turning into 3000.
  const validUntil = world.day(coupon.days, '23:59:59')
  giveCoupon(world, holder, { type: 'Voucher', description: name, amount: coupon.yuan * 100, until: validUntil })
  return { validUntil }
}

export function exchangeGood(world: World, holder: Holder, good: Good, requestKey?: string) {
  const obstacle = obstacleTo(world, holder, good)
  if (obstacle) throw refuse('CANNOT_EXCHANGE', obstacle)
  if (!good.coupon && !addresses(world, holder).length) throw refuse('NO_ADDRESS', '请填写收货地址')
  // Paying comes before delivery because `spend` throws when the balance is short, and then
  // nothing is sent and no order is kept.
  beans.spend(world, holder, good.price, `兑换 ${good.name}`)
  mallOrders(world).add({
    learnerId: holder.id,
    goodId: good.id,
    time: world.now,
    requestKey,
    ...deliver(world, holder, good),
  })
}

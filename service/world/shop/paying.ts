import { randomUUID } from 'node:crypto'
import { refuse } from '../../protocol/answers'
import { grantRight } from '../courses/rights'
import { examsOf } from '../exams/exams'
import { makeAgreement } from '../learning/tutoring'
import { sendMessage } from '../people/messages'
import { learners } from '../people/people'
import { dayName } from '../time'
import { records, type World } from '../world'
import { usableCoupons, type HeldCoupon } from './coupons'
import { hasLessons, hasLives } from './descriptions'
import { coins } from './ledger'
import { checkUnpaid, isBought, isRecharge, skusOf, titleOf, unpaidOrders, type Order, type PayWay } from './orders'
import { productOf, yuanText } from './products'
import { ship } from './shipments'
import { classNameOf, type Sku } from './sku'

const buyerOf = (world: World, { learnerId }: Order) => learners(world).byId(learnerId)!

/** In whichever class type. */
const isInOrder = (world: World, order: Order, skuId: number) =>
  skusOf(world, order).some(({ productId }) => productId === productOf(world, skuId)?.productId)

/** The buyer's coupons that an order would take, the largest first. */
export const couponsFor = (world: World, order: Order) =>
  usableCoupons(world, buyerOf(world, order))
    .filter(({ skuId, threshold }) => threshold <= order.price && (!skuId || isInOrder(world, order, skuId)))
    .filter(() => !isRecharge(order))
    .sort((one, other) => other.amount - one.amount)

export const priceAfter = ({ price }: Order, coupons: HeldCoupon[]) =>
  Math.max(0, price - coupons.reduce((sum, { amount }) => sum + amount, 0))

/** The coupons behind these ids. One that doesn't fit is refused, never left out: the price would rise unseen. */
export function askedCoupons(world: World, order: Order, ids: number[]): HeldCoupon[] {
  const coupons = couponsFor(world, order).filter(({ id }) => ids.includes(id))
  const types = new Set(coupons.map(({ type }) => type))
  if (types.size < ids.length) throw refuse('COUPON_INVALID', '优惠券已使用或不适用于该订单，请重新选择')
  return coupons
}

const unitOf = (way: PayWay) => (way === 'Coins' ? '澜岳币' : '元')

function deliver(world: World, order: Order, sku: Sku) {
  const buyer = buyerOf(world, order)
  if (!sku.isVirtual) return void ship(world, buyer, sku.name, order.id)
  grantRight(world, buyer, sku, 'order')
  if (sku.level !== 'L2') return
  const { amount, way } = order.payment!
  const bought = {
    learnerId: buyer.id,
    ordId: order.id,
    classifyId: sku.classifyId,
    classifyName: examNameOf(world, sku),
    classTypeName: classNameOf(sku),
    realPriceY: `${amount / 100}${unitOf(way)}`,
  }
  makeAgreement(world, bought, { hasLives: hasLives(world, sku), hasLessons: hasLessons(world, sku) })
}

export const examNameOf = (world: World, sku: Sku) =>
  examsOf(world).find(({ classifyId }) => classifyId === sku.classifyId)?.name ?? ''

/** What a payment has opened must not be paid for again through another order. */
function closeRivals(world: World, order: Order) {
  const buyer = buyerOf(world, order)
  for (const rival of unpaidOrders(world, buyer)) {
    rival.isCancelled = skusOf(world, rival).some((sku) => isBought(world, buyer, sku))
  }
}

/** The one way in which an order gets paid. Whatever can refuse comes before the first change. */
export function settle(world: World, order: Order, way: PayWay, couponIds: number[] = []) {
  const buyer = buyerOf(world, checkUnpaid(world, order))
  const coupons = askedCoupons(world, order, couponIds)
  const amount = priceAfter(order, coupons)
  const title = titleOf(world, order)
  if (way === 'Coins') coins.spend(world, buyer, amount, title)

  order.payment = { way, amount, at: world.ms }
  for (const coupon of coupons) coupon.isUsed = true
  if (isRecharge(order)) coins.credit(world, buyer, order.price, '充值')
  for (const sku of skusOf(world, order)) deliver(world, order, sku)
  closeRivals(world, order)
  const paid = amount ? `支付 ${yuanText(amount)} ${unitOf(way)}` : '由优惠券全额抵扣'
  const content = `“${title}”已${paid}，可在“我的订单”中查看。`
  sendMessage(world, buyer.id, { kind: 'System', title: `${dayName(world.today)}的订单支付成功`, content })
}

/** What a channel's page is asked to collect. Its key is all that the channel learns of the learner. */
export interface Bill {
  id: number
  key: string
  orderId: number
  way: PayWay
  couponIds: number[]
  amount: number
  /** The number of instalments; 0 for a payment at once. */
  terms: number
  /** It took the money, not another phone or channel. */
  isPaid?: boolean
}

export const bills = records<Bill>('bills')

export function drawBill(world: World, order: Order, how: Pick<Bill, 'way' | 'couponIds' | 'terms'>): Bill {
  const amount = priceAfter(order, askedCoupons(world, checkUnpaid(world, order), how.couponIds))
  return bills(world).add({ ...how, key: randomUUID(), orderId: order.id, amount })
}

export const instalmentTerms = [3, 6, 12]

/** What doesn't divide is added to the first instalment. */
export const perTerm = (amount: number, terms: number) => Math.floor(amount / terms)

import type { Coupon } from '@/features/orders/calls'
import { refuse } from '../../protocol/answers'
import { sendMessage } from '../people/messages'
import { cast, learners, type Learner } from '../people/people'
import { dayName } from '../time'
import { records, type World } from '../world'
import { isBought } from './orders'
import { lastCouponDay, paysInCoins, productOf, productRow, products, type Asking } from './products'
import type { Sku } from './sku'

/** A coupon in a learner's hands. An order takes one of each type. */
export interface HeldCoupon {
  id: number
  /** 0 while it waits for somebody to register with `promisedTo`. */
  learnerId: number
  promisedTo: string
  type: 'Manjian' | 'Voucher'
  description: string
  amount: number
  /** The least that an order must cost. */
  threshold: number
  /** The one product that it is good for; 0 for all. */
  skuId: number
  until: string
  isUsed: boolean
  /** It was a present, and can't be passed on again. */
  isPassedOn: boolean
  /** Who passed it on. */
  giverId?: number
}

const fresh = { promisedTo: '', threshold: 0, skuId: 0, isUsed: false, isPassedOn: false }

const heldCoupons = records<HeldCoupon>('heldCoupons', (world) => {
  const held = (id: number, type: HeldCoupon['type'], description: string, yuan: number, days: number, more = {}) => ({
    ...fresh,
    id,
    learnerId: cast.enrolled.id,
    type,
    description,
    amount: yuan * 100,
    until: world.day(days, '23:59:59'),
    ...more,
  })
  return [
    held(1, 'Manjian', '老学员续报券', 50, 20, { threshold: 19_900 }),
    held(2, 'Manjian', '专题课体验券', 10, 6, { threshold: 3900 }),
    held(3, 'Voucher', '连续学习三十天奖励', 30, 45),
    held(4, 'Manjian', '全程通关班专享券', 300, -40, { skuId: 5200, isUsed: true }),
    held(5, 'Voucher', '模考大赛参与奖', 20, -9),
  ]
})

/** Gives a learner a coupon, as a reward or a gift. */
export const giveCoupon = (
  world: World,
  { id: learnerId }: { id: number },
  coupon: Pick<HeldCoupon, 'type' | 'description' | 'amount' | 'until'> & Partial<HeldCoupon>,
) => heldCoupons(world).add({ ...fresh, ...coupon, learnerId })

/** The coupon keeps its description, so only the message tells where it comes from. */
function handOver(world: World, coupon: HeldCoupon, { id }: Learner) {
  Object.assign(coupon, { learnerId: id, promisedTo: '' })
  if (stateOf(world, coupon) === 'E') return
  const giver = learners(world).byId(coupon.giverId)?.nickName ?? '好友'
  const lastDay = coupon.until.slice(0, 10)
  const content = `${giver}送给你一张 ${coupon.amount / 100} 元代金券，有效期至 ${lastDay}，可在“我的优惠券”中查看。`
  const title = `你收到一张代金券，${dayName(lastDay)}到期`
  sendMessage(world, id, { kind: 'System', title, content })
}

/** A learner's coupons, among them those that were promised to the number before it had an account. */
export function couponsOf(world: World, learner: Learner | null) {
  for (const coupon of heldCoupons(world)) {
    // A guest has no number, and most coupons are promised to nobody.
    if (learner?.phone && coupon.promisedTo === learner.phone) handOver(world, coupon, learner)
  }
  return heldCoupons(world, learner)
}

export function stateOf(world: World, { isUsed, until }: HeldCoupon): Coupon['used'] {
  if (isUsed) return 'Y'
  return until < world.now ? 'E' : 'N'
}

export const usableCoupons = (world: World, learner: Learner | null) =>
  couponsOf(world, learner).filter((coupon) => stateOf(world, coupon) === 'N')

export const hasTakenOffer = (world: World, learner: Learner | null, sku: Sku) =>
  usableCoupons(world, learner).some(({ skuId }) => skuId === sku.id)

type Shopping = Asking & { world: World; learner: Learner | null }

/** The coupon that a product has for who looks at it: none once it is bought, nor where it is paid in coins. */
export const couponFor = (call: Shopping, sku: Sku) =>
  (sku.isVirtual && paysInCoins(call)) || isBought(call.world, call.learner, sku) ? undefined : sku.coupon

/** A product as lists show it to the learner who asks. */
export const rowFor = (call: Shopping) => (sku: Sku) =>
  productRow({ ...sku, coupon: sku.coupon && couponFor(call, sku) })

/** Takes the coupon that a product's page offers, good for as long as that page counts down. Taking it again changes nothing. */
export function takeOffer(world: World, learner: Learner, offerId: number) {
  const sku = products(world).find(({ coupon }) => coupon?.id === offerId)
  if (!sku?.coupon) throw refuse('NO_COUPON', '优惠券不存在或已领完')
  if (hasTakenOffer(world, learner, sku)) return
  const { amount } = sku.coupon
  const until = `${lastCouponDay(world)} 23:59:59`
  const description = sku.isVirtual ? '课程专享券' : '图书专享券'
  giveCoupon(world, learner, { type: 'Manjian', description, amount, skuId: sku.id, until })
}

/** Who would get a voucher that is sent to this number; undefined while the number has no account. */
export function recipientOf(world: World, sender: Learner, phone: string) {
  if (!/^1\d{10}$/.test(phone)) throw refuse('PHONE_ERROR', '请输入正确的手机号')
  if (phone === sender.phone) throw refuse('SELF', '不能转赠给自己')
  return learners(world).find((each) => each.phone === phone && !each.isCancelled)
}

/** Tells whether the voucher has arrived, or waits for its recipient to register. */
export function passOn(world: World, sender: Learner, couponId: number, phone: string) {
  const recipient = recipientOf(world, sender, phone)
  const voucher = usableCoupons(world, sender).find(({ id }) => id === couponId)
  if (voucher?.type !== 'Voucher' || voucher.isPassedOn) throw refuse('NO_COUPON', '该代金券已转赠或不可转赠')
  Object.assign(voucher, { learnerId: 0, promisedTo: phone, giverId: sender.id, isPassedOn: true })
  if (recipient) handOver(world, voucher, recipient)
  return Boolean(recipient)
}

function rangeOf(world: World, { skuId, threshold }: HeldCoupon) {
  if (skuId) return `仅限${productOf(world, skuId)?.name}`
  return threshold ? `全部课程，满 ${threshold / 100} 元可用` : '全部课程通用'
}

export const couponRow = (world: World, coupon: HeldCoupon): Coupon => ({
  id: coupon.id,
  title: String(coupon.amount / 100),
  description: coupon.description,
  couponType: coupon.type,
  couponTypeName: coupon.type === 'Voucher' ? '代金券' : '满减券',
  useRange: rangeOf(world, coupon),
  expireTime: `有效期至 ${coupon.until.slice(0, 10)}`,
  used: stateOf(world, coupon),
  transfer: coupon.isPassedOn,
})

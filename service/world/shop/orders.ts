import { refuse } from '../../protocol/answers'
import { ownsProduct } from '../courses/rights'
import { cast } from '../people/people'
import { msOf } from '../time'
import { records, type World } from '../world'
import { productOf } from './products'
import { classNameOf, type Sku } from './sku'

export type PayWay = 'WeChat' | 'Alipay' | 'JD' | 'Coins' | 'AppStore'

/** Every amount is in whole hundredths, and worked out here: none comes from a phone. */
export interface Order {
  id: number
  learnerId: number
  /** Empty for a recharge, which buys as many coins as it costs. */
  skuIds: number[]
  price: number
  /** In milliseconds. */
  placedAt: number
  isCancelled: boolean
  payment: { way: PayWay; amount: number; at: number } | null
  /** What the learner has asked for afterwards: a longer time for these products, an invoice made out to this name. */
  delayedSkuIds: number[]
  invoiceTitle: string
}

type Buyer = { id: number }

export const TIME_TO_PAY = 2 * 3_600_000

const untouched = () => ({ isCancelled: false, payment: null, delayedSkuIds: [], invoiceTitle: '' })

export const orders = records<Order>('orders', (world) => {
  const placed = (id: number, skuId: number, day: number, way?: PayWay, off = 0): Order => {
    const { price } = productOf(world, skuId)!
    const placedAt = day ? msOf(world.day(day, '21:05')) : world.ms
    return {
      ...untouched(),
      id,
      learnerId: cast.enrolled.id,
      skuIds: [skuId],
      price,
      placedAt,
      payment: way ? { way, amount: price - off, at: placedAt } : null,
    }
  }
  return [
    placed(9001, 5200, -46, 'WeChat', 30_000),
    placed(9005, 5205, -200, 'Alipay'),
    placed(9006, 5203, -60, 'WeChat'),
    placed(9007, 5218, -30, 'Coins'),
    placed(9008, 5219, -5, 'JD'),
    placed(9009, 5221, -400, 'Alipay'),
    placed(9010, 5213, -12),
    placed(9011, 5212, 0),
    { ...placed(9012, 5601, -14, 'WeChat', 10_000), learnerId: cast.banker.id },
  ]
})

export const tradeNoOf = ({ id }: { id: number }) => String(880_163_000_000 + id)

export const skusOf = (world: World, { skuIds }: Order) => skuIds.map((id) => productOf(world, id)!)

export const isRecharge = ({ skuIds }: Order) => !skuIds.length

export const titleOf = (world: World, order: Order) =>
  isRecharge(order) ? '澜岳币充值' : skusOf(world, order).map(classNameOf).join('、')

export const timeLeft = (world: World, { placedAt }: Order) => Math.max(0, placedAt + TIME_TO_PAY - world.ms)

/** An unpaid order runs out by the clock. */
export function statusOf(world: World, order: Order) {
  if (order.payment) return 'Payed'
  return order.isCancelled || !timeLeft(world, order) ? 'Cancel' : 'Paying'
}

export const unpaidOrders = (world: World, buyer: Buyer) =>
  orders(world, buyer).filter((order) => statusOf(world, order) === 'Paying')

/** What comes by mail gives no right to anything: its order tells that it was bought. */
export const isBought = (world: World, buyer: Buyer | null, sku: Sku) =>
  sku.isVirtual
    ? ownsProduct(world, buyer, sku)
    : orders(world, buyer).some(({ payment, skuIds }) => payment && skuIds.includes(sku.id))

/** The buyer's own order, by its id or its trade number. */
export function askedOrder(world: World, buyer: Buyer, key: unknown): Order {
  const order = orders(world, buyer).find((each) => [String(each.id), tradeNoOf(each)].includes(String(key)))
  if (!order) throw refuse('NO_ORDER', '订单不存在')
  return order
}

/** Refuses an order that can't be paid any more. */
export function checkUnpaid(world: World, order: Order): Order {
  const status = statusOf(world, order)
  if (status === 'Payed') throw refuse('ORDER_PAID', '订单已支付成功')
  if (status === 'Cancel') throw refuse('ORDER_CLOSED', order.isCancelled ? '订单已取消' : '订单已过期，请重新下单')
  return order
}

export function sellable(world: World, buyer: Buyer, skuId: unknown): Sku {
  const sku = productOf(world, skuId)
  if (sku?.state !== 'onSale') throw refuse('ERROR_404', '产品不存在或已下架')
  if (!sku.price) throw refuse('FREE', '免费课程无需购买，请直接报名')
  if (isBought(world, buyer, sku)) throw refuse('BOUGHT', '当前产品已购买，请勿重复下单！')
  return sku
}

export const priceOf = (skus: Sku[]) => skus.reduce((sum, { price }) => sum + price, 0)

/** The same wish gives the same unpaid order, so a second tap or a lost reply makes no other. */
export function placeOrder(world: World, buyer: Buyer, skus: Sku[], price = priceOf(skus)): Order {
  const skuIds = skus.map(({ id }) => id).sort((one, other) => one - other)
  const same = unpaidOrders(world, buyer).find((each) => each.price === price && each.skuIds.join() === skuIds.join())
  return same ?? orders(world).add({ ...untouched(), learnerId: buyer.id, skuIds, price, placedAt: world.ms })
}

import { randomUUID } from 'node:crypto'
import { config } from '@/config'
import type { StoreProductId } from '@/core/storage/userCache'
import { refuse } from '../../protocol/answers'
import { sendMessage } from '../people/messages'
import type { Learner } from '../people/people'
import { dayName } from '../time'
import { records, type World } from '../world'
import { coins } from './ledger'
import { isBought, isRecharge, orders, placeOrder, skusOf, tradeNoOf, unpaidOrders, type Order } from './orders'
import { settle } from './paying'
import { productOf } from './products'
import { classNameOf } from './sku'

/** The product behind every recharge, and the packs in which coins are sold. */
export const RECHARGE_SKU = 5900
export const coinPacks = [6, 50, 108, 298, 518, 998, 1998, 3998].map((count) => count * 100)

const app = config.appInfo.packName.ios as StoreProductId

/** Under which name the phone's store sells what an order holds. It sells one thing at a time, and nothing by mail. */
export function storeProductIdOf(world: World, order: Order): StoreProductId | undefined {
  if (isRecharge(order)) return `${app}${order.price / 100}`
  const [sku, ...more] = skusOf(world, order)
  return sku?.isVirtual && !more.length ? `${app}.sku${sku.id}` : undefined
}

const packOf = (productId: string) => coinPacks.find((amount) => productId === `${app}${amount / 100}`)

export function storeProductOf(world: World, productId: string) {
  const pack = packOf(productId)
  if (pack) return { title: `${pack / 100} 澜岳币`, price: pack }
  const sku = productOf(world, productId.replace(`${app}.sku`, ''))
  return sku && { title: classNameOf(sku), price: sku.price }
}

/** Money that the store has taken. The receipt is the phone's proof of it. */
interface Purchase {
  id: number
  productId: string
  price: number
  receipt: string
  isRedeemed: boolean
  /** Who paid. */
  buyer?: number
  /** Names the wish, which is charged once however often it arrives. */
  key?: string
}

const purchases = records<Purchase>('storePurchases')

export const purchaseOf = (world: World, key: string) => purchases(world).find((each) => each.key === key)

export const charge = (world: World, bought: Pick<Purchase, 'productId' | 'price' | 'buyer' | 'key'>) =>
  purchases(world).add({ ...bought, receipt: randomUUID(), isRedeemed: false })

/** The order that was to be paid. One that ran out while the receipt was on its way is made anew. */
function orderFor(world: World, learner: Learner, { productId }: Purchase) {
  const isMeant = (order: Order) => storeProductIdOf(world, order) === productId
  const open = unpaidOrders(world, learner).find(isMeant)
  const late = orders(world, learner).findLast((order) => isMeant(order) && !order.payment && !order.isCancelled)
  if (open || !late) return open
  const skus = skusOf(world, late)
  return skus.some((sku) => isBought(world, learner, sku)) ? undefined : placeOrder(world, learner, skus, late.price)
}

/** Money for an order that was cancelled or paid otherwise meanwhile. */
function turnIntoCoins(world: World, learner: Learner, { productId, price }: Purchase) {
  coins.credit(world, learner, price, '充值')
  if (packOf(productId)) return
  const title = storeProductOf(world, productId)?.title
  const content = `“${title}”的订单已支付或取消，这次支付的 ${price / 100} 元已转为澜岳币，可在 iPhone 上购买课程时使用。`
  sendMessage(world, learner.id, { kind: 'System', title: `${dayName(world.today)}的付款已转为澜岳币`, content })
}

/** Gives what a receipt has paid for, once. */
export function redeem(world: World, learner: Learner, receipt: string, tradeNo = '') {
  const purchase = purchases(world).find((each) => each.receipt === receipt)
  if (!purchase) throw refuse('RECEIPT_ERROR', '支付凭证无效')
  if (purchase.isRedeemed) return

  const named = orders(world).find((order) => tradeNoOf(order) === tradeNo)
  const owner = purchase.buyer ?? named?.learnerId
  if (owner && owner !== learner.id) throw refuse('NO_ORDER', '订单不存在')
  const order = orderFor(world, learner, purchase)
  if (order) settle(world, order, 'AppStore')
  else turnIntoCoins(world, learner, purchase)
  purchase.isRedeemed = true
}

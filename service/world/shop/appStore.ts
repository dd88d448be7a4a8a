import { randomUUID } from 'node:crypto'
import { config } from '@/config'
import type { StoreProductId } from '@/core/storage/userCache'
import { refuse } from '../../protocol/answers'
import type { Learner } from '../people/people'
import { records, type World } from '../world'
import { coins } from './ledger'
import { isRecharge, orders, skusOf, tradeNoOf, unpaidOrders, type Order } from './orders'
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

export function storeProductOf(world: World, productId: string) {
  const pack = coinPacks.find((amount) => productId === `${app}${amount / 100}`)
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

/**
 * Gives what a receipt has paid for, once. Where its order has run out or was paid otherwise meanwhile, the money
 * becomes coins.
 */
export function redeem(world: World, learner: Learner, receipt: string, tradeNo = '') {
  const purchase = purchases(world).find((each) => each.receipt === receipt)
  if (!purchase) throw refuse('RECEIPT_ERROR', '支付凭证无效')
  if (purchase.isRedeemed) return

  const named = orders(world).find((order) => tradeNoOf(order) === tradeNo)
  const owner = purchase.buyer ?? named?.learnerId
  if (owner && owner !== learner.id) throw refuse('NO_ORDER', '订单不存在')
  const order = unpaidOrders(world, learner).find((each) => storeProductIdOf(world, each) === purchase.productId)
  if (order) settle(world, order, 'AppStore')
  else coins.credit(world, learner, purchase.price, '充值')
  purchase.isRedeemed = true
}

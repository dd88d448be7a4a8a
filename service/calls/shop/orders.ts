/*
 * Places orders and answers questions about them, their delivery and the address in use. The
 * purchase calls differ in how they find the products, but meet in placed, which returns the trade
 * number and the store product id for the client to pay with. Purchases of one or several products
 * go through buy, which may settle at once in coins; recharges and papers place their order
 * directly. Later calls find an order again through the world, by the ids the client sends.
 */
import { api } from '@/config/api'
import { answer, handlers, refuse, type Context } from '../../protocol/answers'
import { list, num } from '../../protocol/params'
import { addresses } from '../../world/people/addresses'
import { areaName } from '../../world/people/areas'
import { coinPacks, RECHARGE_SKU, storeProductIdOf } from '../../world/shop/appStore'
import { coins } from '../../world/shop/ledger'
import { itemOf, orderEntry } from '../../world/shop/orderRows'
import {
  askedOrder,
  orders,
  placeOrder,
  priceOf,
  sellable,
  statusOf,
  tradeNoOf,
  type Order,
} from '../../world/shop/orders'
import { settle } from '../../world/shop/paying'
import { paperProductOf } from '../../world/shop/products'
import { expressNoOf, shipments, traceOf } from '../../world/shop/shipments'
import type { Sku } from '../../world/shop/sku'
import type { World } from '../../world/world'

type Buying = Pick<Context, 'world' | 'me'> & { params: { iosBuyFlag?: string; iosLanyuebiExchange?: string } }

const placed = (world: World, order: Order) =>
  answer({ model: { data: tradeNoOf(order) }, extraDataMap: { iosProductId: storeProductIdOf(world, order) } })

/** A purchase in coins is paid as it is made, and leaves no order behind when they are too few. */
function buy({ world, me, params }: Buying, skus: Sku[]) {
  // Both flags are needed for a purchase in coins. With only one of them set to 'Y', the order is
  // placed unpaid like an ordinary one.
  const isInCoins = params.iosBuyFlag === 'Y' && params.iosLanyuebiExchange === 'Y'
  // The balance is checked before placeOrder, because after it the refusal would leave an unpaid
  // order behind. A balance equal to the price is enough: 500 coins buy products priced at 500
  // together, 499 do not.
  if (isInCoins && coins.balanceOf(world, me) < priceOf(skus)) return refuse('Insufficient_Balance', '澜岳币余额不足')
  const order = placeOrder(world, me, skus)
  if (isInCoins) settle(world, order, 'Coins')
  return placed(world, order)
}

/**
 * A recharge is an order with no products and an amount of its own. The amount comes from the
 * client, so it must match one of the coin packs exactly.
 */
function recharge({ world, me }: Pick<Context, 'world' | 'me'>, amount: number) {
  if (!coinPacks.includes(amount)) return refuse('PARAM_ERROR', '请选择充值金额')
  return placed(world, placeOrder(world, me, [], amount))
}

export default handlers({
  [api.Course.BUY_PRODUCT]: (call) => {
    const { world, me, params } = call
    // The recharge shares this call with real products and is told apart by its reserved sku. It
    // must branch off before sellable, which looks for a product to sell.
    if (num(params.skuId) === RECHARGE_SKU) return recharge(call, num(params.iosRechargePrice))
    return buy(call, [sellable(world, me, params.skuId)])
  },

  [api.Exam.BUY_PRODUCTS]: (call) => {
    // The set compares objects, so an id repeated in the list is ordered once as long as sellable
    // returns the same Sku object for it. An empty list is refused below instead of producing an
    // order without products, which is the form a recharge has.
    const skus = new Set(list(call.params.skuIds).map((id) => sellable(call.world, call.me, id)))
    return skus.size ? buy(call, [...skus]) : refuse('PARAM_ERROR', '请至少选择一个产品')
  },

  [api.Exam.BUY_PAPER]: ({ world, me, params }) => {
    const sku = paperProductOf(world, params.paperId)
    if (!sku) return refuse('NOT_FOR_SALE', '该试卷不单独出售')
    return placed(world, placeOrder(world, me, [sellable(world, me, sku.id)]))
  },

  // Without ordState all orders are listed. The client's 'Invalid' stands for the status 'Cancel';
  // other values are compared as they come. The filter yields a new array, so sorting it newest
  // first leaves the source in its order.
  [api.Course.ORDERLIST]: ({ world, me, params: { ordState } }) =>
    orders(world, me)
      .filter((order) => !ordState || statusOf(world, order) === (ordState === 'Invalid' ? 'Cancel' : ordState))
      .sort((one, other) => other.placedAt - one.placedAt)
      .map((order) => orderEntry(world, order)),

  [api.Course.CANCEL_ORDER]: ({ world, me, params }) => {
    const order = askedOrder(world, me, params.id)
    // A paid order must not be marked as cancelled, so this test precedes the change. The order is
    // only flagged, not removed.
    if (order.payment) return refuse('ORDER_PAID', '订单已支付，不能取消')
    order.isCancelled = true
  },

  [api.Course.POPSALEWX]: ({ world, me, params }) => (askedOrder(world, me, params.ordId) ? 'Y' : 'N'),

  [api.Course.VERIFY_CHECKING]: ({ world, me, params }) => {
    const item = itemOf(world, me, num(params.orderItemId))
    if (!item) return refuse('NO_ORDER', '订单不存在')
    return item.order.delayedSkuIds.includes(item.sku.id) ? 'Y' : 'N'
  },

  [api.User.ADDRESS_NOW]: ({ world, me }) => {
    // Only the first address is used, and a learner without one gets null.
    const [address] = addresses(world, me)
    if (!address) return null
    const { areaCode, addr, receiver, phone } = address
    // The region codes are nested prefixes: "110108" gives "11" and "1101" for the two levels
    // above it. The phone keeps its first three digits and those from the eighth on, so
    // "12345678901" becomes "123****8901".
    return {
      parentAreaCode: areaCode.slice(0, 2),
      midParentAreaCode: areaCode.slice(0, 4),
      areaCode,
      parentAreaName: areaName(areaCode, 2),
      midParentAreaName: areaName(areaCode, 4),
      areaName: areaName(areaCode, 6),
      addr,
      receiver,
      phone: `${phone.slice(0, 3)}****${phone.slice(7)}`,
    }
  },

  [api.User.TRACELOG]: ({ world, me, params }) =>
    shipments(world, me)
      .filter(({ orderId }) => orderId === num(params.orderId, -1))
      .map((shipment) => traceOf(world, shipment)),

  // Searches only the learner's own shipments, so the number of somebody else's parcel gives an
  // empty list.
  [api.User.XHSTRACELOG]: ({ world, me, params }) =>
    shipments(world, me)
      .filter((shipment) => expressNoOf(shipment) === params.emailNo)
      .map((shipment) => traceOf(world, shipment)),
})

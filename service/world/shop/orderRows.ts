import type { OrderEntry, OrderItem } from '@/features/orders/calls'
import { delayEnd, isValid, rights } from '../courses/rights'
import type { World } from '../world'
import { storeProductIdOf } from './appStore'
import { isRecharge, orders, skusOf, statusOf, tradeNoOf, type Order } from './orders'
import { examNameOf } from './paying'
import { yuanText } from './products'
import type { Sku } from './sku'

const ITEMS_PER_ORDER = 100

/** The order and the product behind an item of a learner's own. */
export function itemOf(world: World, buyer: { id: number } | null, itemId: number) {
  const order = orders(world, buyer).byId(Math.floor(itemId / ITEMS_PER_ORDER))
  const sku = order && skusOf(world, order)[itemId % ITEMS_PER_ORDER]
  return sku && { order, sku }
}

export const mayDelay = (order: Order, sku: Sku) => Boolean(order.payment) && sku.courseIds.length > 0

export const paidOrderOf = (world: World, buyer: { id: number }, skuId: number) =>
  orders(world, buyer).findLast((order) => order.payment && order.skuIds.includes(skuId))

const rightBy = (world: World, { payment, learnerId }: Order, { id }: Sku) =>
  payment ? rights(world, { id: learnerId }).find(({ skuId }) => skuId === id) : undefined

/** Every class is prolonged once. */
export function askDelay(world: World, order: Order, sku: Sku) {
  const right = mayDelay(order, sku) && rightBy(world, order, sku)
  if (!right || !isValid(world, right) || order.delayedSkuIds.includes(sku.id)) return
  order.delayedSkuIds.push(sku.id)
  delayEnd(world, right, sku)
}

function itemRow(world: World, order: Order, sku: Sku, index: number): OrderItem {
  const right = rightBy(world, order, sku)
  return {
    id: order.id * ITEMS_PER_ORDER + index,
    trainTypeName: examNameOf(world, sku),
    tcName: sku.name,
    classTypeName: sku.classTypeName,
    timeLimitStr: sku.isVirtual ? `${sku.days}天` : '长期有效',
    expireTimeStr: right ? right.until.slice(0, 10) : '',
    virtualGoods: sku.isVirtual ? 'Y' : 'N',
    // Whoever asks again is told that they have asked.
    showDelay: right && isValid(world, right) && mayDelay(order, sku) ? 'Y' : '',
    productType: sku.isRenewal ? 'XuZheng' : sku.skuType,
  }
}

const rechargeRow = ({ id, price }: Order): OrderItem => ({
  id: id * ITEMS_PER_ORDER,
  trainTypeName: '充值',
  tcName: '澜岳币充值',
  classTypeName: `${price / 100}澜岳币`,
  timeLimitStr: '长期有效',
  expireTimeStr: '',
  virtualGoods: 'Y',
  showDelay: '',
  productType: 'Recharge',
})

/** The maker writes invoices for the money that it took itself. */
export const mayInvoice = ({ payment }: Order) =>
  Boolean(payment?.amount && payment.way !== 'Coins' && payment.way !== 'AppStore')

export function orderEntry(world: World, order: Order): OrderEntry {
  const status = statusOf(world, order)
  const paid = yuanText(order.payment?.amount ?? 0)
  return {
    mainOrder: {
      id: order.id,
      showTradeNo: tradeNoOf(order),
      outTradeNo: tradeNoOf(order),
      status,
      statusName: { Paying: '待支付', Payed: '已支付', Cancel: order.isCancelled ? '已取消' : '已过期' }[status],
      realPrice: order.price,
      realPriceYuanStr: yuanText(order.price),
      priceYuanStr: yuanText(order.price),
      paidAmountStr: paid,
      payWay: order.payment?.way ?? '',
      iosProductId: storeProductIdOf(world, order),
      showButton: mayInvoice(order),
      billStateNameStu: order.invoiceTitle ? '查看发票' : '申请发票',
      billPriceYuanStr: paid,
    },
    orderItemList: isRecharge(order)
      ? [rechargeRow(order)]
      : skusOf(world, order).map((sku, index) => itemRow(world, order, sku, index)),
  }
}

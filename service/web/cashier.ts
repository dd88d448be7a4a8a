/*
 * Takes payments in two ways. The cashier page finds a bill by its key, shows what is due and
 * settles the order once its form is sent; the store routes answer a phone's purchase with an
 * identifier and a receipt. Both leave their result in the world: a settled bill is marked as paid
 * and shows the success page when loaded again, and a purchase can be found later by the key that
 * the phone chose for it.
 */
import { openHandlers, refuse, Reply } from '../protocol/answers'
import { backButton, card, figure, form, html, page, row } from '../protocol/document'
import { num } from '../protocol/params'
import { isReviewed, setReview } from '../world/home/storeReview'
import { charge, purchaseOf, storeProductOf } from '../world/shop/appStore'
import { checkUnpaid, orders, titleOf, tradeNoOf, type Order, type PayWay } from '../world/shop/orders'
import { askedCoupons, bills, perTerm, settle, type Bill } from '../world/shop/paying'
import { yuanText } from '../world/shop/products'
import type { World } from '../world/world'

const channelNames: Partial<Record<PayWay, string>> = { WeChat: '微信支付', Alipay: '支付宝', JD: '京东支付' }

/** Why a bill can't be paid any more; empty while it can. */
function obstacleTo(world: World, order: Order, { couponIds }: Bill) {
  try {
    // The order is checked first, as an argument, so its refusal comes before one about the
    // coupons.
    askedCoupons(world, checkUnpaid(world, order), couponIds)
    return ''
  } catch (refusal) {
    // A Reply is a refusal meant for the payer, and its message becomes the text on the page.
    // Other errors go on up.
    if (refusal instanceof Reply) return refusal.envelope.resultMsg
    throw refusal
  }
}

const summary = (world: World, order: Order, amount: number, name: string) => html`
  ${card(name, figure(`￥${yuanText(amount)}`))}
  ${card('订单', [row(titleOf(world, order)), row('商户', '澜岳网'), row('订单号', tradeNoOf(order))])}
`

const payButton = form(html`<button name="pay" value="Y">确认付款</button>`)

const proofOf = ({ id, receipt }: ReturnType<typeof charge>) => ({
  transactionIdentifier: String(id),
  transactionReceipt: receipt,
})

/** Those who take the money: the payment channels with their page, and the phone's store. */
export default openHandlers({
  'cashier.html': ({ world, params, sent }) => {
    const bill = bills(world).find(({ key }) => key === params['bill'])
    if (!bill)
      return page(
        '收银台',
        html`<p>支付链接已失效，请返回重新支付。</p>
          ${backButton('返回')}`,
      )
    const order = orders(world).byId(bill.orderId)!
    const obstacle = obstacleTo(world, order, bill)
    // The obstacle wins over a sent form, so a page left open too long can no longer settle its
    // order.
    if (!obstacle && sent['pay']) {
      settle(world, order, bill.way, bill.couponIds)
      bill.isPaid = true
    }

    // Comes before the test of order.payment: the order of a paid bill is paid too, and its payer
    // would otherwise read that nothing was charged.
    if (bill.isPaid) {
      return page(
        '支付成功',
        html`${summary(world, order, bill.amount, '实付')}
          <p>请返回应用查看订单。</p>
          ${backButton('返回应用')}`,
      )
    }
    // The order was paid, but not through this bill. Tested before the obstacle, so that the payer
    // gets this page and not the general one.
    if (order.payment) {
      return page(
        '订单已支付',
        html`<p>这笔订单已经付过款，本次没有扣款。</p>
          ${backButton('返回应用')}`,
      )
    }
    if (obstacle)
      return page(
        '无法支付',
        html`<p>${obstacle}</p>
          ${backButton('返回')}`,
      )
    const { terms, amount } = bill
    const instalments = terms ? html`<p>花呗分 ${terms} 期，每期 ￥${yuanText(perTerm(amount, terms))}</p>` : ''
    return page(
      `${channelNames[bill.way]}收银台`,
      html`${summary(world, order, amount, '应付')}${instalments}${payButton}${backButton('暂不付款')}`,
    )
  },

  'store/product': ({ world, params }) => {
    const product = storeProductOf(world, String(params['productid']))
    return product && { title: product.title, price: `￥${yuanText(product.price)}` }
  },

  'store/buy': ({ world, params }) => {
    const productId = String(params['productid'])
    const product = storeProductOf(world, productId)
    if (!product) return refuse('NOT_FOUND', '没有这个项目')
    const key = String(params['key'])
    // A buyer of 0 counts as no buyer.
    const buyer = num(params['buyer']) || undefined
    // The key makes the call repeatable: a second one with the same key gets the proof of the
    // first purchase and charges nothing.
    return proofOf(purchaseOf(world, key) ?? charge(world, { productId, price: product.price, buyer, key }))
  },

  /** The state of the app's review; a call that names another one changes it. */
  'store/review': ({ world, params }) => {
    // Any text but "true" turns the review off, while an absent or empty value only reads the
    // state.
    if (params['isOn']) setReview(world, params['isOn'] === 'true')
    return { isOn: isReviewed(world) }
  },

  /** For a phone that missed the reply to its payment. */
  'store/bought': ({ world, params }) => {
    const purchase = purchaseOf(world, String(params['key']))
    return purchase ? proofOf(purchase) : refuse('NOT_FOUND', '没有这笔付款')
  },
})

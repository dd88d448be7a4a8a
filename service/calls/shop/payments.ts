/*
 * Takes an order from its open state to payment: the channels on offer, the coupons that fit, the
 * instalments, the bill, and settling in coins. It also serves the learner's coupons and the
 * recharging of coins. The client's order ids are resolved by askedOrder for the learner who
 * calls, and prices after coupons come from priceAfter, so the previews here use one calculation.
 * Web payments end in a cashier link that carries the key of a drawn bill, while coins are settled
 * within the call itself.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import type { Channel, CouponChoice } from '@/features/orders/calls'
import { answer, handlers, refuse, type Handler } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { shownName } from '../../world/people/people'
import { coinPacks, RECHARGE_SKU, redeem } from '../../world/shop/appStore'
import { couponRow, couponsOf, passOn, recipientOf, stateOf, type HeldCoupon } from '../../world/shop/coupons'
import { coins } from '../../world/shop/ledger'
import { orderEntry } from '../../world/shop/orderRows'
import { askedOrder, checkUnpaid, placeOrder, timeLeft, type Order, type PayWay } from '../../world/shop/orders'
import { termsOf } from '../../world/shop/orderTerms'
import {
  askedCoupons,
  couponsFor,
  drawBill,
  instalmentTerms,
  perTerm,
  priceAfter,
  settle,
} from '../../world/shop/paying'
import { yuanText } from '../../world/shop/products'

/**
 * Kept as a constant of its own because PAY_PAYMENT recognises it by identity. A copy of it in the
 * list would escape the price limit.
 */
const byInstalments: Channel = { payment: '2', name: '花呗支付', descp: '可分 3、6、12 期，免手续费' }
const channels: Channel[] = [
  { payment: '0', name: '微信支付' },
  { payment: '1', name: '支付宝支付' },
  byInstalments,
  { payment: '4', name: '京东支付' },
]

/**
 * Prices are counted in hundredths of a yuan, so this is 100 yuan.
 */
const LEAST_FOR_INSTALMENTS = 10_000

/**
 * Ids that come out as 0 are dropped, which matches choiceOf, where 0 says that no coupon or
 * voucher is chosen. A couponId of "12" and a voucherId of "0" leave [12].
 */
const couponIdsOf = ({ couponId, voucherId }: { couponId?: string; voucherId?: string }) =>
  [num(couponId), num(voucherId)].filter(Boolean)

/** Takes the first of each type. */
function choiceOf(order: Order, coupons: HeldCoupon[]): CouponChoice {
  // The order of the list decides, since find stops at the first match. One voucher and one other
  // coupon may apply together, and the price is worked out with both. A missing one becomes an
  // empty array that flat removes, so priceAfter never receives undefined.
  const coupon = coupons.find(({ type }) => type !== 'Voucher')
  const voucher = coupons.find(({ type }) => type === 'Voucher')
  const finalPriceY = yuanText(priceAfter(order, [coupon ?? [], voucher ?? []].flat()))
  return { couponId: coupon?.id ?? 0, voucherId: voucher?.id ?? 0, finalPriceY }
}

/**
 * Builds the handler for one way of paying, so the three web payments share the same steps and
 * differ only in the bill's way and terms.
 */
const payBy =
  (way: PayWay): Handler<typeof api.Course.WX_MWEB> =>
  ({ world, me, params }) => {
    // Terms count only for Alipay and only when they are among instalmentTerms. Anything else
    // falls back to 0, so an unsupported number from the client never reaches the bill.
    const terms = instalmentTerms.find((each) => way === 'Alipay' && each === num(params.termNum)) ?? 0
    const order = askedOrder(world, me, params.orderId)
    const { key } = drawBill(world, order, { way, terms, couponIds: couponIdsOf(params) })
    return { data: `${config.hosts.iosPayUrl}/cashier.html?bill=${key}` }
  }

export default handlers({
  [api.Course.LOADBYOLD_TRADENO]: ({ world, me, params }) =>
    orderEntry(world, checkUnpaid(world, askedOrder(world, me, params.oldTradeNo))),

  // Milliseconds are rounded up to whole seconds: 1500 left gives 2, so the countdown does not
  // reach 0 while there is still time to pay.
  [api.Course.LOADORDER_ENDTIME]: ({ world, me, params }) => ({
    data: Math.ceil(timeLeft(world, askedOrder(world, me, params.outTradeNo)) / 1000),
  }),

  [api.Course.PAY_PAYMENT]: ({ world, me, params }) => {
    const { price } = askedOrder(world, me, params.orderId)
    // The limit looks at the order's own price, before coupons. An order at exactly the limit
    // still gets instalments; the other channels have no lower bound.
    return channels.filter((channel) => channel !== byInstalments || price >= LEAST_FOR_INSTALMENTS)
  },

  [api.Course.GATEWAY_AGREEMENT]: ({ world, me, params }) => ({
    data: termsOf(world, askedOrder(world, me, params.outTradeNo))
      .map((clause) => `<p>${clause}</p>`)
      .join(''),
  }),

  [api.Course.WX_MWEB]: payBy('WeChat'),
  [api.Course.ALI_H5PAY]: payBy('Alipay'),
  [api.Course.JD_H5PAY]: payBy('JD'),

  [api.Course.ALI_HUABEI]: ({ world, me, params }) => {
    const order = checkUnpaid(world, askedOrder(world, me, params.orderId))
    // Instalments are worked out from the price after the chosen coupons, so the amounts change
    // with the choice. The result maps each number of terms to its amount as text.
    const amount = priceAfter(order, askedCoupons(world, order, couponIdsOf(params)))
    const termInfo = Object.fromEntries(instalmentTerms.map((terms) => [terms, yuanText(perTerm(amount, terms))]))
    return answer({ model: { termInfo }, extraDataMap: { payTip: '分期免手续费，除不尽的零头计入第一期。' } })
  },

  [api.Course.VELQ_PAY]: ({ world, me, params }) =>
    settle(world, askedOrder(world, me, params.outTradeNo), 'Coins', couponIdsOf(params)),

  // Coupons
  [api.Course.COUPON_CANUSELIST]: ({ world, me, params }) => {
    const order = askedOrder(world, me, params.outTradeNo)
    // The finalAmount2y of a row is the price with that coupon alone, whereas the finalPriceY from
    // choiceOf counts the preselected coupon and voucher together. The two can therefore differ.
    const fitting = couponsFor(world, order)
    const coupons = fitting.map((each) => ({
      ...couponRow(world, each),
      finalAmount2y: yuanText(priceAfter(order, [each])),
    }))
    return { coupons, ...choiceOf(order, fitting) }
  },

  [api.NewPayOrder.COUPONVALIDATE]: ({ world, me, params }) => {
    const order = checkUnpaid(world, askedOrder(world, me, params.outTradeNo))
    // The asked coupon is put in front, so choiceOf takes it for its type. The other type is
    // filled from the fitting ones: asking for a voucher still returns the first fitting coupon
    // beside it. The asked one may occur twice in the list, which does no harm since only the
    // first match counts.
    return choiceOf(order, [...askedCoupons(world, order, [num(params.couponId)]), ...couponsFor(world, order)])
  },

  // The two comparisons must agree: used 'N' lists the coupons in state 'N', and any other value
  // lists those in all other states.
  [api.User.COUPON_LIST]: ({ world, me, params }) =>
    couponsOf(world, me)
      .filter((coupon) => (stateOf(world, coupon) === 'N') === (params.used === 'N'))
      .map((coupon) => couponRow(world, coupon)),

  /** Whoever knows a number learns no more than the first character of the name behind it. */
  [api.User.CHECK_RECIPIENT]: ({ world, me, params: { phone } }) => {
    const recipient = recipientOf(world, me, phone)
    return { phone, exist: Boolean(recipient), name: recipient && `${shownName(recipient).slice(0, 1)}**` }
  },

  [api.User.COUPON_TRANSFER]: ({ world, me, params }) =>
    answer<null, never>({ resultCode: passOn(world, me, num(params.couponLogId), params.toPhone) ? 'S' : 'P' }),

  // Coins
  [api.User.LOAD_RECHARGE_LANYUEBI]: () =>
    answer({
      model: { id: RECHARGE_SKU, stuBelongClassifyId: config.appInfo.mainSubject },
      extraDataMap: {
        priceList: coinPacks.map((priceAmount) => ({ priceAmount, priceAmountDescp: String(priceAmount / 100) })),
      },
    }),

  [api.User.LANYUEBI_BALANCE]: ({ world, me }) => ({ accountMoney: coins.balanceOf(world, me) }),

  [api.User.LANYUEBI_ORDER]: ({ world, me, params }) => {
    // Accepts exactly the amounts that the recharge page is offered from the same coinPacks.
    if (!coinPacks.includes(num(params.money))) return refuse('PARAM_ERROR', '请选择充值金额')
    placeOrder(world, me, [], num(params.money))
  },

  // This call passes the trade number along with the receipt, while the one below leaves redeem
  // with the receipt alone.
  [api.User.IOS_PAY]: ({ world, me, params }) => redeem(world, me, params.transactionReceipt, params.outTradeNo),
  [api.User.LANYUEBI_SYNC]: ({ world, me, params }) => redeem(world, me, params.baseStr),
})

/*
 * Runs the shop's calls and its payment page against a world in memory, to hold the rules on
 * money: an order is paid once, a coupon is used once, a receipt counts once, and nobody reaches
 * another learner's orders. Each test starts from a learner's shop, places orders through the
 * public calls, then reads the world directly to see what came of them. Time passes only when a
 * test moves the world's clock, and two learners meet when they are given the same world.
 */
import { describe, expect, it } from 'vitest'
import { api } from '@/config/api'
import account from '../../calls/people/account'
import orderCalls from '../../calls/shop/orders'
import paymentCalls from '../../calls/shop/payments'
import productCalls from '../../calls/shop/products'
import { caller } from '../../server/testCalls'
import cashier from '../../web/cashier'
import { levelOf, rights } from '../courses/rights'
import { tutoringAgreements } from '../learning/tutoring'
import { inboxOf } from '../people/messages'
import { learners, register } from '../people/people'
import { DAY } from '../time'
import { World } from '../world'
import { charge } from './appStore'
import { usableCoupons } from './coupons'
import { coins } from './ledger'
import { askedOrder, orders, statusOf, TIME_TO_PAY, tradeNoOf } from './orders'

const inCoins = { iosBuyFlag: 'Y', iosLanyuebiExchange: 'Y' } as const

/**
 * Pass an existing world to put a second learner beside the first. Without one, each call makes a
 * new world, so tests share nothing.
 */
function shop(learnerId = 1001, world = new World('books')) {
  const me = learners(world).byId(learnerId)!
  const call = caller(world, me, account, orderCalls, paymentCalls, productCalls, cashier)
  const buy = (skuId: number, more = {}) =>
    call(api.Course.BUY_PRODUCT, { type: 'Product', skuId, classifyId: '', ...more })
  // Gives the stored order itself, not the answer's text, so a test can hold on to it and read its
  // payment later. It throws when the purchase was refused, so refusals are tested with `buy`.
  const order = async (skuId: number, more = {}) => askedOrder(world, me, (await buy(skuId, more)).model!.data)

  /** Opens a channel's page, and gives its button. */
  async function openCashier(orderId: number, coupons = {}) {
    // The bill is made here, and paying waits until the returned function is called. Tests use the
    // gap to shift the clock or to pay another order first.
    const { model } = await call(api.Course.WX_MWEB, { orderId, transferPay: 'Y', ...coupons })
    return () => call('cashier.html', { bill: new URL(model!.data).searchParams.get('bill'), pay: 'Y' })
  }

  // Left without a trade number, the receipt alone has to lead to the order.
  const check = (transactionReceipt: string, outTradeNo = '') =>
    call(api.User.IOS_PAY, { transactionReceipt, outTradeNo, appId: '', transactionId: '', productid: '' })

  return { world, me, call, buy, order, openCashier, check, balance: () => coins.balanceOf(world, me) }
}

describe('an order', () => {
  it('is made once and paid once, however often it is asked for', async () => {
    const { world, me, buy, order, openCashier } = shop(1002)
    const placed = await order(5206)
    expect(await order(5206)).toBe(placed)
    const otherClassType = await order(5203)
    // Two pages for one order and one for another class type of the same product, all open before
    // anything is paid.
    const buttons = [await openCashier(placed.id), await openCashier(placed.id), await openCashier(otherClassType.id)]
    const pages = []
    for (const pay of [...buttons, ...buttons]) pages.push(JSON.stringify(await pay()))
    // The presses go round the three buttons twice. The first pays, and the fourth is that same
    // button again, which shows its success once more without a second charge. The second page of
    // the paid order and the page of the other class type never succeed.
    expect(pages.map((page) => page.includes('支付成功'))).toEqual([true, false, false, true, false, false])

    // One payment of 899 yuan, and the other order still unpaid.
    expect(orders(world, me).map(({ payment }) => payment?.amount)).toEqual([89_900, undefined])
    expect(rights(world, me).map(({ skuId, until }) => [skuId, until])).toEqual([[5206, world.day(365, '23:59:59')]])
    expect(levelOf(world, me, '1:103:163:')).toBe('L2')
    expect(tutoringAgreements(world, me).filter(({ ordId }) => ordId === placed.id)).toHaveLength(1)
    expect(inboxOf(world, me).map(({ content }) => content)).toContainEqual(expect.stringContaining('(伴学班)”已支付'))
    expect((await buy(5203)).resultCode).toBe('BOUGHT')
  })

  it('runs out by the clock, also while its payment page is open', async () => {
    const { world, order, openCashier } = shop()
    const placed = await order(5211)
    const pay = await openCashier(placed.id)
    // The page was opened in time, but its button is pressed just as the time to pay is over. The
    // order then counts as cancelled, and asking for the product again makes a new one.
    world.clockShift += TIME_TO_PAY
    await pay()
    expect(statusOf(world, placed)).toBe('Cancel')
    expect(await order(5211)).not.toBe(placed)
  })

  it('of a book begins its way when its buyer has given an address', async () => {
    const { world, call, order, openCashier } = shop(1002)
    const { id: orderId } = await order(5219)
    await (
      await openCashier(orderId)
    )()
    // The log is JSON text inside the answer, and is asked for anew each time because its steps
    // grow with the clock.
    const stepsSoFar = async () =>
      JSON.parse((await call(api.User.TRACELOG, { orderId })).model![0]!.traceLog) as { infoContent: string }[]
    // Three days without an address add no step. Three days after the address there are five, so
    // the way is counted from the address and not from the payment.
    world.clockShift += 3 * DAY
    expect(await stepsSoFar()).toHaveLength(1)
    await call(api.User.SAVE_RECV_ADDR, { areaCode: '310104', addr: '一号', receiver: '周予安', phone: '' })
    expect(await stepsSoFar()).toHaveLength(1)
    world.clockShift += 3 * DAY
    const journey = await stepsSoFar()
    expect(journey).toHaveLength(5)
    expect(journey[0]!.infoContent).toBe('ARRIVAL') // the page marks the first as where the parcel is
  })

  it("is out of another learner's reach", async () => {
    const { world, buy } = shop()
    const outTradeNo = (await buy(5211)).model!.data
    // The same world, seen by another learner: the first learner's order exists, but must look as
    // if it didn't.
    const { call } = shop(1002, world)
    const answers = [
      await call(api.Course.LOADBYOLD_TRADENO, { autoUseCoupon: 'N', oldTradeNo: outTradeNo }),
      await call(api.Course.COUPON_CANUSELIST, { outTradeNo }),
      await call(api.Course.VELQ_PAY, { outTradeNo, price: 1 }),
      await call(api.Course.WX_MWEB, { orderId: 9011, transferPay: 'Y' }),
      await call(api.Course.CANCEL_ORDER, { id: 9011, isLoad: true }),
    ]
    expect(new Set(answers.map(({ resultCode }) => resultCode))).toEqual(new Set(['NO_ORDER']))
    // The parcel log answers with an empty list where the other calls refuse.
    expect((await call(api.User.TRACELOG, { orderId: 9008 })).model).toEqual([])
  })
})

describe('a coupon', () => {
  it('lowers one order only, and the other is never charged more than it showed', async () => {
    const { order, openCashier } = shop()
    const [first, second] = [await order(5212), await order(5217)]
    const both = { couponId: 1, voucherId: 3 }
    // Both pages are opened with the same two coupons before either button is pressed, because the
    // list is complete before the loop begins. The first payment takes 50 + 30 yuan off 199. The
    // second page can no longer keep the price it showed, so it takes nothing instead of charging
    // the full price.
    for (const pay of [await openCashier(first.id, both), await openCashier(second.id, both)]) await pay()
    expect([first.payment?.amount, second.payment]).toEqual([19_900 - 8000, null])
  })

  it.each([
    ['below its threshold', { couponId: 1 }],
    ['run out', { voucherId: 5 }],
    ['given twice', { couponId: 3, voucherId: 3 }],
  ])('is refused when it is %s', async (_, coupons) => {
    const { call, order } = shop()
    // The order costs 99 yuan, less than the 199 that coupon 1 asks for. Voucher 5 ended nine days
    // ago, and coupon 3 is a voucher, so it can't also fill the other place.
    const answer = await call(api.Course.WX_MWEB, { orderId: (await order(5211)).id, transferPay: 'Y', ...coupons })
    expect(answer.resultCode).toBe('COUPON_INVALID')
  })

  it('from the page of a product lowers each of its class types', async () => {
    const { call, order } = shop(1002)
    await call(api.NewCourse.COUPON_GETCOUPON_BYID, { couponId: 35 })
    const { id } = await order(5603)
    expect((await call(api.Course.COUPON_CANUSELIST, { outTradeNo: String(id) })).model?.finalPriceY).toBe('299')
  })

  it('from the page of a product is good until that page has counted down', async () => {
    const { world, me, call } = shop(1002)
    await call(api.NewCourse.COUPON_GETCOUPON_BYID, { couponId: 33 })
    const [offer] = (await call(api.NewCourse.COUPON_COUPONLIST, { skuId: 5214 })).model!
    // The countdown is in seconds and the clock in milliseconds. This stops a minute before the
    // end, and the next shift goes a minute past it.
    world.clockShift += (offer!.countDown! - 60) * 1000
    expect(usableCoupons(world, me)).toHaveLength(1)
    world.clockShift += 120_000
    expect(usableCoupons(world, me)).toEqual([])
  })

  it('from the page of a product stands in lists until that product is bought', async () => {
    const { call, order, openCashier } = shop(1002)
    const asked = { classifyId: '1:103:163:', productType: 'Zhibo', sort: 0, page: 1, size: 20 }
    const offered = async () =>
      (await call(api.NewCourse.PRODUCT_LIST, asked)).model!.datas.find(({ skuId }) => skuId === 5214)?.couponName
    expect(await offered()).toBe('立减 800')
    const pay = await openCashier((await order(5214)).id)
    await pay()
    expect(await offered()).toBe('')
  })

  it('waits for its recipient to register, who then hears of it, and goes no further', async () => {
    const { world, call } = shop()
    const send = (from = call, toPhone = '13800000009') => from(api.User.COUPON_TRANSFER, { couponLogId: 3, toPhone })
    const answers = [await send(), await send()]
    // The first call promises the voucher to a number without an account, which takes it from the
    // sender at once, so the second finds nothing to send.
    expect(answers.map(({ resultCode }) => resultCode)).toEqual(['P', 'NO_COUPON'])
    const recipient = register(world, '13800000009')
    // Reading the coupons hands over whatever is still promised to this number, and that also
    // sends the message expected in the inbox.
    expect(usableCoupons(world, recipient).map(({ id }) => id)).toEqual([3])
    expect(inboxOf(world, recipient).map(({ title }) => title)).toEqual([expect.stringContaining('你收到一张代金券')])
    // The recipient does hold the voucher, but it is marked as passed on, which bars another
    // transfer.
    expect((await send(shop(recipient.id, world).call, '13800000002')).resultCode).toBe('NO_COUPON')
  })
})

describe('coins', () => {
  it('pay what the service asks, once, and leave no order when they are too few', async () => {
    const { world, me, call, buy, balance } = shop()
    const before = orders(world, me).length
    // The price of 199 yuan is above the balance of 11,900, and the refusal must come before an
    // order is stored.
    expect((await buy(5212, inCoins)).resultCode).toBe('Insufficient_Balance')
    expect(orders(world, me)).toHaveLength(before)

    const outTradeNo = (await buy(5211)).model!.data
    // The price of 1 that the call names is ignored. Two payments and another purchase in coins
    // take 9900 only once.
    await call(api.Course.VELQ_PAY, { outTradeNo, price: 1 })
    await call(api.Course.VELQ_PAY, { outTradeNo, price: 1 })
    await buy(5211, inCoins)
    expect(balance()).toBe(11_900 - 9900)
  })

  it('come once for a receipt, and never for one that the store did not write', async () => {
    const { world, call, order, check, balance } = shop(1002)
    const recharge = await order(5900, { iosRechargePrice: 5000 })
    const { receipt } = charge(world, { productId: 'example.quzo.ios50', price: 5000, buyer: 1002 })
    expect((await check('forged')).resultCode).toBe('RECEIPT_ERROR')
    // The receipt names 1002 as its buyer, so another learner can't turn it into coins.
    expect((await shop(1001, world).check(receipt)).resultCode).toBe('NO_ORDER')
    await check(receipt)
    await check(receipt)
    await call(api.User.LANYUEBI_SYNC, { rechargeStr: '', baseStr: receipt })
    // The same receipt came in three times by two different calls, yet 5000 was added once.
    expect([balance(), statusOf(world, recharge)]).toEqual([5000, 'Payed'])
  })

  it('take the place of what was cancelled meanwhile, not of an order that only ran out, and for its owner only', async () => {
    const { world, me, call, order, check, balance } = shop(1002)
    const [late, cancelled] = [await order(5211), await order(5212)]
    const receipts = [5211, 5212].map(
      (id) => charge(world, { productId: `example.quzo.ios.sku${id}`, price: 9900 }).receipt,
    )
    await call(api.Course.CANCEL_ORDER, { id: cancelled.id, isLoad: true })
    // Now neither order is open: one ran out by the clock, the other was cancelled by hand.
    world.clockShift += TIME_TO_PAY
    // Even the right trade number doesn't help a learner who doesn't own the order.
    expect((await shop(1001, world).check(receipts[0]!, tradeNoOf(late))).resultCode).toBe('NO_ORDER')
    for (const receipt of receipts) await check(receipt)
    // The order that only ran out is still fulfilled by its late receipt. The cancelled one gives
    // no rights, and the 9900 that the store charged for it becomes coins.
    expect(rights(world, me).map(({ skuId }) => skuId)).toEqual([5211])
    expect(balance()).toBe(9900)
    expect(inboxOf(world, me).map(({ title }) => title)).toContainEqual(expect.stringContaining('付款已转为澜岳币'))
  })
})

/*
 * Buys things in the ways the app offers: through the web cashier, in instalments, with coupons,
 * with coins and through the iPhone's store. Most of the flow runs from a product or the order
 * list to a payment page and back, and the helpers address each page by its route name because
 * several can be in the document at once. Lost, late and refused answers are injected around the
 * payment steps, to check that an order is placed and paid once and that the page shows its real
 * state afterwards. The later tests cover what follows a purchase, such as invoices, vouchers and
 * delays.
 */
import type { Page } from '@playwright/test'
import { api } from '@/config/api'
import { tradeNoOf } from '../../service/world/shop/orders'
import { expect, test, type Learner } from '../support/learner'
import { on } from '../support/screen'

const product = (skuId: number) => `/subView/course/main/productInfo/productInfo?skuId=${skuId}`
const orderList = '/subView/my/main/orderList/orderList'

const dialog = ({ page }: Learner) => page.getByRole('dialog').filter({ visible: true })
const tapOn = (learner: Learner, name: string, text: string) => on(learner, name).getByText(text, { exact: true }).tap()
/**
 * Outside pages are shown in an iframe of the `webload` page, so their elements can only be
 * reached through its frame.
 */
const webPage = (learner: Learner) => on(learner, 'webload').frameLocator('iframe')

/**
 * Expects the cashier to be open already. It checks the amount before paying, and ends back in the
 * app on a payment page that knows the order is paid.
 */
async function payInCashier(learner: Learner, amount: string) {
  await expect(webPage(learner).getByText(amount)).toBeVisible()
  await webPage(learner).getByText('确认付款').tap()
  await expect(webPage(learner).getByRole('heading', { name: '支付成功' })).toBeVisible()
  await webPage(learner).getByText('返回应用', { exact: true }).tap()
  await expect(on(learner, 'payInfo')).toContainText('订单已支付成功')
}

/**
 * Leaves the result to the caller, because a cancelled purchase and a completed one lead to
 * different messages.
 */
async function recharge(learner: Learner, answer: '购买' | '取消') {
  await tapOn(learner, 'lybRecharge', '立即充值')
  await learner.tap('确认充值')
  await learner.page.getByRole('dialog', { name: '应用内购买' }).getByText(answer, { exact: true }).tap()
}

test('leads from a locked lesson through one order and one payment to an open course', async ({ learner }) => {
  test.slow()
  const { page, world } = learner
  await learner.login('free')
  await learner.open(product(5203))
  await learner.tap('必修学时')
  await expect(dialog(learner)).toContainText('请先购买课程，获取课程权限')
  await dialog(learner).getByText('立即购买').tap()

  // The order's answer is lost, so the buyer sees an error and tries again. The order list at the
  // end must still hold a single order.
  await world.disturb(api.Course.BUY_PRODUCT, { lost: true })
  const sheet = page.getByRole('dialog', { name: '选择班型' })
  await sheet.getByText('自学班').last().tap()
  await sheet.getByText('立即购买').tap()
  await expect(learner.see(/系统繁忙|网络不可用/)).toBeVisible()
  await world.calm()
  // The delay keeps the first request open while the second click of the double click arrives.
  await world.disturb(api.Course.BUY_PRODUCT, { delay: 600 })
  const sent = (await world.received(api.Course.BUY_PRODUCT)).length
  await sheet.getByText('立即购买').dblclick()

  await tapOn(learner, 'payInfo', '确认支付')
  await expect(learner.see('请先阅读并同意《澜岳网培训说明》')).toBeVisible()
  // Both clicks together may send one request. The count is compared with `sent`, because the
  // attempt whose answer was lost has been received as well.
  expect(await world.received(api.Course.BUY_PRODUCT)).toHaveLength(sent + 1)
  // After a reload the payment page has to find its order again from the address and the service
  // alone, and the payment goes on from there.
  await page.reload()
  await learner.tap('《澜岳网培训说明》')
  await learner.tap('已阅读并同意')
  await learner.tap('微信支付')
  await learner.tap('确认支付')
  await payInCashier(learner, '￥499')
  // What is requested for the cashier's page must not carry the learner's login token.
  expect(JSON.stringify(await world.received('cashier.html'))).not.toContain('seed-free-token')

  // Going forward again reaches the cashier that was just left. It has to show the finished
  // payment and not offer a second one.
  await page.goForward()
  await expect(webPage(learner).getByRole('heading', { name: '支付成功' })).toBeVisible()
  await page.goBack()
  await tapOn(learner, 'payInfo', '完成')
  await expect(on(learner, 'productInfo').getByText('已购买')).toBeVisible()
  await expect.poll(() => page.evaluate(() => localStorage['value:user'])).toContain('学习包用户')

  await learner.open(orderList)
  // Matching against a list also checks its length, so a second order would fail here.
  await expect(on(learner, 'orderList').getByRole('article')).toHaveText([/已支付.*自学班.*￥499/])
})

test('a guest who logs in with one tap stays on the product, which knows what they own', async ({ learner }) => {
  await learner.open(product(5203))
  await learner.tap('立即购买')
  await learner.page.getByRole('checkbox').tap()
  await learner.tap('本机号一键登录')
  await expect(learner.see('登录成功')).toBeVisible()
  // The login sheet closes over the product, and the unchanged `skuId` shows that the guest was
  // not sent elsewhere.
  await expect(learner.see('本机号一键登录')).toBeHidden()
  await expect(learner.page).toHaveURL(/skuId=5203/)
  await expect(learner.see('已购买')).toBeVisible()
})

test('takes a coupon, and charges in instalments the price that it showed', async ({ learner }) => {
  await learner.login()
  await learner.open(product(5212))
  await learner.tap('立即领取')
  await expect(learner.top.locator('.price-text')).toHaveText(['￥199', '￥179'])

  await learner.open(orderList)
  await tapOn(learner, 'orderList', '去支付')
  const amount = on(learner, 'payInfo').locator('header .price-text')
  // A price of ￥119 stands before any coupon is tapped here; choosing another coupon then raises
  // it to ￥149.
  await expect(amount).toHaveText('￥119')
  await learner.top.getByRole('button', { name: /^优惠券/ }).tap()
  await learner.tap('课程专享券')
  await expect(amount).toHaveText('￥149')
  await learner.tap('我已阅读并同意')
  await learner.tap('花呗支付')
  await learner.tap('确认支付')
  // Three times ￥49.66 is ￥148.98, because a third of 149 is cut off after two decimals. The
  // cashier must ask for the full ￥149, not for the sum of the rounded parts.
  await learner.tap('每期￥49.66 x 3期')
  await payInCashier(learner, '￥149')
  await learner.tap('完成')
  await expect(on(learner, 'orderList').getByRole('article').first()).toHaveText(/已支付.*￥149/)
})

test("keeps the coupon's price on the older page when the order answers last", async ({ learner }) => {
  await learner.login()
  // Makes the order arrive after the other answers, so that a price set by the coupon would be
  // overwritten if the late order simply replaced it.
  await learner.world.disturb(api.Course.LOADBYOLD_TRADENO, { delay: 500 })
  await learner.open(`/sub/course/main/payInfo/payInfo?tradeNo=${tradeNoOf({ id: 9011 })}`)
  await expect(learner.top.locator('header .price-text')).toHaveText('￥149')
  await learner.tap('我已阅读并同意')
  await learner.tap('京东支付')
  await learner.tap('确认支付')
  await payInCashier(learner, '￥149')
})

test('names no price before the coupons have, and offers no payment of an order that may be paid', async ({
  learner,
}) => {
  const { page, world } = learner
  let sendCoupons = () => {}
  // The promise runs its function at once, so `sendCoupons` is already the real resolver when it
  // is called below. Until then the coupon request hangs; afterwards `fallback` hands it on to its
  // usual handling, and later requests pass straight through.
  const coupons = new Promise<void>((resolve) => (sendCoupons = resolve))
  await page.route(`**/${api.NewCourse.COUPON_CANUSELIST}`, (call) => coupons.then(() => call.fallback()))
  await learner.login()
  await learner.open(`/subView/course/main/payInfo/payInfo?tradeNo=${tradeNoOf({ id: 9011 })}`)
  await expect(learner.see('价格加载中')).toBeVisible()
  sendCoupons()
  const price = learner.top.locator('header .price-text')
  await expect(price).toHaveText('￥119')

  await world.disturb(api.NewPayOrder.COUPONVALIDATE, { lost: true })
  await learner.top.getByRole('button', { name: /^优惠券/ }).tap()
  await learner.tap('老学员续报券')
  await learner.tap('关闭')
  // With the answer about the new coupon lost, the page can't know what it would charge, so it
  // shows no price at all.
  await expect(price).toBeHidden()
  await learner.tap('我已阅读并同意')
  await learner.tap('微信支付')
  // This first tap only brings the price back. The cashier opens after the second, when the buyer
  // has seen the amount.
  await learner.tap('确认支付')
  await expect(price).toHaveText('￥119')
  await learner.tap('确认支付')
  await webPage(learner).getByText('确认付款').tap()
  await expect(webPage(learner).getByRole('heading', { name: '支付成功' })).toBeVisible()
  // The payment went through, but the order can't be loaded on the way back. The page may offer a
  // retry, not another payment, until the service answers.
  await world.disturb(api.NewCourse.LOADBYOLD_TRADENO, { status: 503 })
  await page.goBack()
  await expect(learner.see('再试一次')).toBeVisible()
  await world.calm()
  await learner.tap('再试一次')
  await expect(learner.top).toContainText('订单已支付成功')
})

test('signs up for a free course and goes on to study it', async ({ learner }) => {
  await learner.login()
  await learner.open('/subView/course/main/productList/productList?productType=free')
  await learner.tap('两分钟读懂挣值管理')
  await tapOn(learner, 'productInfo', '立即报名')
  await expect(learner.see('立即学习')).toBeVisible()
  // The reload shows that the enrolment is held by the service and not just by the open page.
  await learner.page.reload()
  await learner.tap('立即学习')
  await expect(on(learner, 'detail/detail')).toContainText('两分钟读懂挣值管理')
})

test.describe('on an iPhone', () => {
  test.beforeEach(async ({ learner }) => {
    await learner.takePhone({ platform: 'ios' })
    await learner.login('free')
  })

  test('recharges when the coins are too few, and then pays with them', async ({ learner }) => {
    test.slow()
    await learner.open(product(5500))
    await learner.tap('立即购买')
    await tapOn(learner, 'orderConfirmation', '提交订单')
    // Cancelling in the store's dialog counts as a failed payment, in contrast to the lost answer
    // in the next test. The coins chosen afterwards are the ones that pay for the order.
    await recharge(learner, '取消')
    await expect(learner.see('支付失败').last()).toBeVisible()
    await learner.tap('确定')
    await learner.top.getByRole('radio', { name: /^50/ }).tap()
    await recharge(learner, '购买')
    await expect(learner.see('充值成功')).toBeVisible()
    await expect(learner.top.locator('.coin-figure')).toContainText('50澜岳币')

    await learner.page.goBack()
    await expect(learner.see('账户余额: 50澜岳币')).toBeVisible()
    await tapOn(learner, 'orderConfirmation', '提交订单')
    await expect(on(learner, 'productInfo').getByText('已购买')).toBeVisible()
  })

  test("doesn't call a payment failed whose answer was lost", async ({ learner }) => {
    // The store takes the money but its answer goes missing, so the app has to find out for itself
    // that the payment arrived.
    await learner.world.disturb('store/buy', { lost: true })
    await learner.open('/subView/my/main/lybRecharge/lybRecharge')
    await recharge(learner, '购买')
    await expect(learner.see('付款已到账')).toBeVisible()
    await expect(learner.top.locator('.coin-figure')).toHaveText('澜岳币余额6澜岳币')
  })

  // Two ways back for a payment left unconfirmed: a reload starts the app anew, while going
  // offline and online again leaves it running and only signals that the network has returned.
  const returns: [string, (page: Page) => Promise<unknown>][] = [
    ['after a restart', (page) => page.reload()],
    [
      'after a tunnel',
      (page) =>
        page
          .context()
          .setOffline(true)
          .then(() => page.context().setOffline(false)),
    ],
  ]
  for (const [when, comeBack] of returns)
    test(`gets its coins ${when} when the receipt check was down`, async ({ learner }) => {
      const { page, world } = learner
      await world.disturb(api.User.IOS_PAY, { status: 503 })
      await learner.open('/subView/my/main/lybRecharge/lybRecharge')
      await recharge(learner, '购买')
      await expect(learner.see(/^您已付款，到账还在确认中/)).toBeVisible()
      await world.calm()
      await comeBack(page)
      await expect(learner.top.locator('.coin-figure')).toHaveText('澜岳币余额6澜岳币')
      // The list of open transactions has to be emptied once the coins are credited, or the same
      // receipt would be taken up again later. Polling allows for the moment between the two.
      await expect.poll(() => page.evaluate(() => localStorage['kit:transactions'])).toBe('[]')
    })
})

test("lets the iPhone's store take the money for an order once, whichever reply is lost", async ({ learner }) => {
  const { page, world } = learner
  // A locator looks its element up at each use, so it can be set before the list is opened and
  // still shows the row's newest state.
  const order = on(learner, 'orderList').getByRole('article').first()
  await learner.takePhone({ platform: 'ios' })
  await learner.login()
  await learner.open(orderList)
  await learner.tap('去支付')
  // The store has been paid here, but checking its receipt fails once, which leaves the order open
  // in the list.
  await world.disturb(api.User.IOS_PAY, { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' }, times: 1 })
  await page.getByRole('dialog', { name: '应用内购买' }).getByText('购买', { exact: true }).tap()
  await learner.tap('稍后')

  await world.disturb(api.User.LOAD_USER_INFO, { lost: true })
  await world.disturb(api.NewCourse.ORDERLIST, { answer: { resultCode: 'BUSY', resultMsg: '订单没有加载出来' } })
  await learner.tap('去支付')
  await expect(learner.see('订单没有加载出来')).toBeVisible()
  await world.calm()
  await learner.tap('去支付')
  await expect(order).toContainText('已支付')
  // Three taps on the pay button and several failures must add up to one purchase: later taps have
  // to finish the first one instead of buying again.
  expect(await world.received('store/buy')).toHaveLength(1)
})

test('confirms a book at the price that its coupon leaves', async ({ learner }) => {
  await learner.takePhone({ platform: 'ios' })
  await learner.login('free')
  await learner.open(product(5219))
  await learner.tap('立即领取')
  await expect(learner.see('已领取')).toBeVisible()
  await learner.tap('立即购买')
  await expect(on(learner, 'orderConfirmation').locator('.price-text')).toHaveText(['￥168', '￥148'])
})

test('goes back from an invoice that was asked for in one step', async ({ learner }) => {
  await learner.login()
  await learner.open(orderList)
  await learner.see('申请发票').first().tap()
  await webPage(learner).getByLabel('发票抬头').fill('晚晴咨询')
  await webPage(learner).getByText('申请开票').tap()
  await expect(webPage(learner).getByText('已申请开票，抬头：晚晴咨询')).toBeVisible()
  // One step back has to leave the whole web page, although a form was filled in and sent inside
  // it.
  await learner.page.goBack()
  await expect(on(learner, 'orderList').getByText('查看发票')).toBeVisible()
})

test("pays in coins what it showed, in the store's review", async ({ learner }) => {
  await learner.login()
  await learner.open(orderList)
  await expect(learner.see('去支付')).toBeVisible()
  // Passed as a string because `$cache` exists only in the page and is unknown to the test's
  // types. The order list is awaited first, so the app has started by then; the flag turns the
  // price from yuan into coins.
  await learner.page.evaluate("$cache.setPageData('Login.AUDIT_STATUS', true)")
  await learner.tap('去支付')
  await expect(on(learner, 'payInfo').locator('header .price-text')).toHaveText('119澜岳币')
  await learner.tap('我已阅读并同意')
  await learner.tap('确认支付')
  await learner.tap('确定')
  await expect(on(learner, 'orderList').getByRole('article').first()).toHaveText(/已支付.*119澜岳币/)
})

test('passes a voucher on to another phone number', async ({ learner }) => {
  await learner.login()
  await learner.open('/subView/my/main/couponList/couponList')
  await learner.tap('转赠')
  await learner.page.getByPlaceholder('请输入对方手机号').fill('13800000009')
  await learner.tap('查询')
  await expect(learner.see('账号不存在，对方注册后可自动发放')).toBeVisible()
  // The double click checks that a hurried confirmation still ends in one successful transfer,
  // after which the voucher leaves the list.
  await learner.see('确认转赠').dblclick()
  await expect(learner.see('转赠成功')).toBeVisible()
  await expect(learner.see('连续学习三十天奖励')).toBeHidden()
})

test('applies once for a delay, and reads how a certificate is renewed', async ({ learner }) => {
  const delay = on(learner, 'orderList').getByText('延期申请').first()
  await learner.login()
  await learner.open(orderList)
  await delay.tap()
  await webPage(learner).getByText('提交申请').tap()
  await expect(webPage(learner).getByText('申请已提交')).toBeVisible()
  await on(learner, 'webload').getByLabel('返回').tap()
  // The second tap on the same order must be answered by the app itself, without opening the form
  // again.
  await delay.tap()
  await expect(learner.see('该订单已申请售后处理，请耐心等待')).toBeVisible()

  await tapOn(learner, 'orderList', '续证信息')
  await expect(webPage(learner).getByText('项目管理认证 续证服务')).toBeVisible()
})

import { expect, type Learner } from '../support/learner'
import { backTo, card, dialog, innerTab, on, openTab, row } from '../support/screen'
import { course, lockedPaper, product, type Platform } from './story'

/** These two tabs stay open, and will have to notice the purchase by themselves. */
export async function lookAround(learner: Learner) {
  await openTab(learner, '学习')
  await learner.tap('不再弹出')
  await learner.tap('确认放弃')
  await expect(learner.see('暂无学习计划')).toBeVisible()
  await openTab(learner, '题库')
  await expect(row(learner, lockedPaper)).toBeVisible()
}

export async function buyCourse(learner: Learner, platform: Platform) {
  await openTab(learner, '精选')
  await learner.tap(product)
  await (platform === 'ios' ? payInCoins(learner) : payWithCoupon(learner))
}

async function payWithCoupon(learner: Learner) {
  const cashier = on(learner, 'webload').frameLocator('iframe')
  await on(learner, 'productInfo').getByText('立即领取').tap()
  await expect(learner.see('已领取')).toBeVisible()
  await learner.tap('立即购买')
  await expect(on(learner, 'payInfo')).toContainText(/￥3380.*优惠券\s*-￥300/)
  await learner.tap('我已阅读并同意')
  await learner.tap('微信支付')
  await learner.tap('确认支付')
  await expect(cashier.getByText('￥3380')).toBeVisible()
  await cashier.getByText('确认付款').tap()
  await expect(cashier.getByRole('heading', { name: '支付成功' })).toBeVisible()
  await backTo(learner, 'payInfo')
  await learner.tap('完成')
}

/** An iPhone pays for courses in coins from its store, and takes no coupon for them. */
async function payInCoins(learner: Learner) {
  await learner.tap('立即购买')
  await expect(learner.see('账户余额: 0澜岳币')).toBeVisible()
  await learner.tap('充值')
  await learner.top.getByRole('radio', { name: /^3998/ }).tap()
  await learner.tap('立即充值')
  await learner.tap('确认充值')
  await dialog(learner, '应用内购买').getByText('购买', { exact: true }).tap()
  await expect(learner.top).toContainText('澜岳币余额3998')
  await backTo(learner, 'orderConfirmation')
  await expect(learner.top).toContainText(/账户余额: 3998澜岳币.*支付金额：3680澜岳币/)
  await learner.tap('提交订单')
}

export async function signAgreement(learner: Learner) {
  const paper = on(learner, 'webload').frameLocator('iframe')
  await expect(dialog(learner, '辅导协议')).toContainText(product)
  await learner.tap('签订')
  await paper.getByLabel('真实姓名').fill('陈一舟')
  await paper.getByText('查看协议').tap()
  await expect(paper.getByText('甲方：陈一舟')).toBeVisible()
  await paper.getByText('前往签署').tap()
  await learner.tap('确认')
  await dialog(learner, '微信小程序').getByRole('button').tap()
  await learner.tap('已签订返回')
  await paper.getByText('我已完成签署').tap()
  await expect(paper.getByText('您的协议已全部签订')).toBeVisible()
  await backTo(learner, 'productInfo')
  await expect(on(learner, 'productInfo').getByText('已购买')).toBeVisible()
  await backTo(learner, 'main/index/index')
}

export async function findCourse(learner: Learner) {
  await openTab(learner, '学习')
  await expect(learner.see('全程通关 1 班')).toBeVisible()
  await innerTab(learner, '课程').tap()
  await expect(card(learner, course)).toContainText('有效期至：2028-02-23')
}

export async function findOrder(learner: Learner, platform: Platform) {
  await openTab(learner, '我的')
  await learner.tap('我的订单')
  await expect(card(learner, product)).toContainText(/已支付.*2028-02-23/)
  await expect(card(learner, product)).toContainText(platform === 'ios' ? '3680澜岳币' : '￥3380')
}

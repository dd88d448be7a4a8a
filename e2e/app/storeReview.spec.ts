import { expect, test, type Learner } from '../support/learner'
import { on, openTab } from '../support/screen'

const press = (learner: Learner, page: string, name: string | RegExp) =>
  on(learner, page).getByRole('button', { name }).last().tap()

/** Coins for money, on the page that opens when they are too few. */
async function recharge(learner: Learner, count: number) {
  const page = on(learner, 'lybRecharge')
  await page.getByRole('radio', { name: new RegExp(`^${count}`) }).tap()
  await press(learner, 'lybRecharge', '立即充值')
  await learner.tap('确认充值')
  await learner.page.getByRole('dialog', { name: '应用内购买' }).getByText('购买', { exact: true }).tap()
  await expect(page.locator('.coin-figure')).toContainText(`${count}澜岳币`)
  await learner.page.goBack()
}

/** Where the app asks whether the store reviews it. */
async function beAskedForExam(learner: Learner) {
  await learner.chooseNoExam()
  await learner.open()
  await learner.tap('同意')
  await press(learner, 'chooseExam', /^QUZO/)
}

test.beforeEach(async ({ learner }) => {
  await learner.takePhone({ platform: 'ios' })
  await learner.world.review()
})

test("the store's reviewer gets through every tab, and opens a locked paper with coins", async ({ learner }) => {
  test.slow()
  const { page } = learner
  const startLocked = () => on(learner, 'mockTestPaper').getByText('开始答题').nth(2).tap()
  await beAskedForExam(learner)
  await openTab(learner, '学习')
  await learner.tap('关闭') // the invitation to an adviser
  await openTab(learner, '发现')
  await openTab(learner, '我的')
  await expect(learner.see('游客')).toBeVisible()

  await openTab(learner, '题库')
  await learner.top.getByText('模拟试卷').tap()
  await startLocked()
  await expect(learner.see('暂无权限，请先开通')).toBeVisible()
  await learner.tap('关闭')
  await learner.open('/sub/course/main/moreCourse/moreCourse?productType=Study')
  await on(learner, 'moreCourse').getByText('项目管理认证 题库年卡').tap()
  await press(learner, 'productInfo', /立即(购买|报名)/)
  await press(learner, 'orderConfirmation', '提交订单')
  await recharge(learner, 298)
  await press(learner, 'orderConfirmation', '提交订单')
  await expect(on(learner, 'productInfo')).toContainText('已购买')
  await page.goBack()
  await page.goBack()
  await startLocked()
  await expect(on(learner, 'paperDetails')).toContainText('考试模式')
})

test('who buys in an edition without a shop of its own pays in coins too', async ({ learner }) => {
  test.slow()
  await learner.takePhone({ platform: 'ios', edition: 'WENDIRA' })
  await learner.chooseExam('1:103:163:', 'older')
  await learner.open('/pages/main/my/index/index')
  await expect(learner.see('游客')).toBeVisible()
  await learner.open('/sub/course/main/productInfo/productInfo?skuId=5204')
  await press(learner, 'productInfo', /立即(购买|报名)/)
  const price = on(learner, 'payInfo').locator('header .price-text')
  await expect(price).toContainText('298')
  await expect(learner.see('微信支付')).toBeHidden()
  await learner.tap('我已阅读并同意')
  await learner.tap('确认支付')
  await expect(learner.see('澜岳币余额不足')).toBeVisible()
  await learner.open('/sub/my/main/lybRecharge/lybRecharge')
  await recharge(learner, 298)
  await expect(price).toContainText('298')
  await learner.tap('确认支付')
  await learner.tap('确定')
  await expect(on(learner, 'productInfo')).toBeVisible()
})

test('a guest adds a phone number', async ({ learner }) => {
  await beAskedForExam(learner)
  await openTab(learner, '我的')
  await expect(learner.see('游客')).toBeVisible()
  await learner.open('/subView/my/main/info/info')
  await learner.tap('手机号')
  await learner.page.getByPlaceholder('请输入手机号').fill('13800007777')
  await learner.tap('获取验证码')
  await learner.page.getByPlaceholder('请输入验证码').fill('246810')
  await learner.tap('保存')
  await expect(learner.see('138****7777')).toBeVisible()
})

/*
 * Takes learners through the product page and the orders around it, from coupons and free sign-up
 * to paid courses, finance subjects and a test paper. A purchase runs through `payOnOlderPage`
 * with the price it must show; the test then goes on from the page it came from and checks what
 * has changed there. Failed, slow or altered answers are set up with `world.disturb` before the
 * step that meets them, and `world.calm` lifts them where a retry has to succeed.
 */
import { api } from '@/config/api'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { expect, test, type Learner } from '../support/learner'
import { payOnOlderPage } from '../support/paying'
import { on } from '../support/screen'

/**
 * `more` is appended as it stands and so has to bring its own `&`, as in `&packId=61`.
 */
const product = (skuId: number, more = '') => `/sub/course/main/productInfo/productInfo?skuId=${skuId}${more}`

const tapOn = (learner: Learner, name: string, text: string) => on(learner, name).getByText(text, { exact: true }).tap()
/**
 * A dialog that is in the document but not shown is left out, so a hidden namesake cannot be
 * matched in place of the open one.
 */
const dialog = ({ page }: Learner, name: string) => page.getByRole('dialog', { name }).filter({ visible: true })
const bar = (learner: Learner) => on(learner, 'productInfo').locator('.older-bar')

async function atTheBank(learner: Learner, edition: string) {
  await learner.takePhone({ edition })
  await learner.chooseExam('1:109:301:', 'older')
  await learner.login('free')
}

test('finds a course in KEV, takes its coupon, buys it with one order and watches it', async ({ learner }) => {
  test.slow()
  const { page, world } = learner
  await atTheBank(learner, 'KEV')
  await learner.open('/sub/course/main/moreCourse/moreCourse?productType=Video')
  await learner.tap('银行从业 法律法规精讲班')
  await dialog(learner, '优惠券').getByText('送您一张').tap()
  await expect(bar(learner)).toContainText(/券后\s*￥169/)

  await learner.top.getByRole('tab', { name: /课程目录/ }).tap()
  await learner.tap(/^银行业务/)
  // Looked up afresh at each use, so it serves both before the purchase and after it, when the
  // chapter has to be unfolded again.
  const lastLesson = on(learner, 'productInfo').getByText('开始学习').last()
  await lastLesson.tap()
  await expect(learner.see('请先购买课程')).toBeVisible()

  await learner.tap('立即报名')
  // The order stays unanswered for 600 ms, so the second tap of the double click falls into the
  // wait. The single request counted below shows that this tap sent no order of its own.
  await world.disturb(api.Course.BUY_PRODUCT, { delay: 600 })
  await dialog(learner, '选择班型').getByText('立即报名').dblclick()
  await payOnOlderPage(learner, '￥169')
  expect(await world.received(api.Course.BUY_PRODUCT)).toHaveLength(1)
  await expect(bar(learner)).toContainText('已购买')

  await expect(lastLesson).toBeHidden() // the catalogue has come anew
  await learner.tap(/^银行业务/)
  await lastLesson.tap()
  const film = on(learner, 'playtx').locator('video').first()
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await page.goBack()
  await expect(bar(learner)).toContainText('已购买')
})

test('offers a coupon once a day, and shows the product alone after a failed load', async ({ learner }) => {
  const { page, world } = learner
  await learner.login('free')
  await world.disturb(api.Course.PRODUCT_DETAIL, { status: 503 })
  await learner.open(product(5212))
  await expect(learner.see('数据跑丢了')).toBeVisible()
  await world.calm()
  await learner.tap('再试一次')
  // The offer comes by itself once the retry has succeeded, and is closed here without taking the
  // coupon.
  await dialog(learner, '优惠券').getByLabel('关闭').tap()
  await expect(learner.see('数据跑丢了')).toBeHidden()

  await page.reload()
  // The region is awaited first, because a dialog also counts as hidden on a page that has not
  // loaded yet.
  await expect(learner.top.getByRole('region', { name: '优惠券' })).toContainText('立即领取')
  await expect(dialog(learner, '优惠券')).toBeHidden()
  expect(await world.received(api.Course.COUPON_GETCOUPON_BYID)).toHaveLength(0)
})

test('signs up for a free course, which opens its lessons', async ({ learner }) => {
  await learner.login('free')
  await learner.open(product(5101))
  await learner.tap('开始学习')
  await expect(learner.see('请先预约课程')).toBeVisible()
  await learner.tap('立即报名')
  await expect(learner.top.getByAltText('课程顾问的二维码')).toBeVisible()
  await learner.tap('保存到相册')
  await learner.tap('确认')
  await learner.tap('允许')
  await expect(learner.see('图片保存成功')).toBeVisible()
  await learner.page.goBack()
  await expect(bar(learner)).toContainText('立即加入')
  // The same tap that was refused before the sign-up now opens the lesson.
  await learner.tap('开始学习')
  await expect(on(learner, 'playtx')).toContainText('两分钟读懂挣值管理')
})

test('tells of a catalogue that did not come, without which no way leads into the course', async ({ learner }) => {
  const { page, world } = learner
  await learner.login('free')
  await world.disturb(api.Course.PRODUCT_CATALOG, { status: 503 })
  await learner.open(product(5101))
  // Signing up does not depend on the catalogue, so it goes through although that request fails.
  await learner.tap('立即报名')
  await expect(on(learner, 'make')).toBeVisible()
  await page.goBack()
  // The failed request must be over, so that the tap meets the error and not a catalogue still
  // under way.
  await expect(learner.see('正在加载')).toBeHidden()
  await learner.tap('立即加入')
  await expect(learner.see('网络出错了，请重试'), 'on the page and as an answer to the tap').toHaveCount(2)
  await world.calm()
  await learner.tap('再试一次')
  await learner.tap('立即加入')
  await expect(on(learner, 'info/info')).toContainText('两分钟读懂挣值管理')
})

test('no longer offers to join a class that is over', async ({ learner }) => {
  await learner.login('free')
  await learner.open(product(5302))
  await learner.tap('立即预约')
  await expect(on(learner, 'make')).toBeVisible()
  await learner.page.goBack()
  await expect(bar(learner)).toContainText('正在直播')
  await expect(learner.see('正在加载')).toBeHidden()
  await bar(learner).getByText('正在直播').tap()
  await expect(on(learner, 'weblive')).toBeVisible()

  // A catalogue whose one class has ended. Going back has to fetch it, since the bar showed the
  // class as running a moment ago.
  const over = { zhiboPlan: { id: 730201, currentStatus: 'Completed' }, id: 730201, title: '报考问题全天讲' }
  const model = { courseList: [{ id: 7302, name: '公开课', courseItemList: [over] }] }
  await learner.world.disturb(api.Course.PRODUCT_CATALOG, { answer: { model } })
  await learner.page.goBack()
  await expect(bar(learner)).toContainText('敬请期待')
})

test('buys two finance subjects with one order, and keeps them ticked', async ({ learner }) => {
  await atTheBank(learner, 'LANYUE')
  await learner.open(product(5605, '&packId=61'))
  await learner.tap('立即报名')
  const sheet = dialog(learner, '选择产品')
  // The product that was opened comes ticked, so this tap clears the choice and the order is
  // refused. Ticking all and clearing the same one again leaves two subjects for ￥398.
  await sheet.getByText('风险管理').tap()
  await sheet.getByText('立即报名').tap()
  await expect(learner.see('请至少选择一个产品')).toBeVisible()
  await sheet.getByText('全选').tap()
  await sheet.getByText('风险管理').tap()
  await expect(sheet).toContainText(/￥398.*已选：2/)
  await sheet.getByText('立即报名').tap()
  await payOnOlderPage(learner, '￥398')
  // The sheet is opened again after the payment, and must still count the two subjects bought.
  await learner.tap('立即报名')
  await expect(sheet).toContainText('已选：2')
})

test('names the coins that an iPhone pays for finance subjects, and asks for all of them', async ({ learner }) => {
  await atTheBank(learner, 'LANYUE')
  // Takes the place of the phone set up by `atTheBank`, with the same edition but another
  // platform.
  await learner.takePhone({ edition: 'LANYUE', platform: 'ios' })
  await learner.open(product(5605, '&packId=61'))
  await learner.tap('立即报名')
  const sheet = dialog(learner, '选择产品')
  await sheet.getByText('法律法规').tap()
  await expect(sheet).toContainText('398澜岳币')
  await sheet.getByText('立即报名').tap()
  // The address carries a hundred times the coins shown, so 398 becomes 39800. The `$` keeps a
  // longer number from matching.
  await expect(learner.page).toHaveURL(/lybRecharge\?payLyb=39800$/)
})

test('buys a paper and sits it as an exam, from which back leads past its page', async ({ learner }) => {
  test.slow()
  await learner.login('free')
  await learner.open('/sub/course/main/visitList/visitList')
  await expect(learner.see('暂无数据')).toBeVisible()
  await learner.open(`/sub/course/main/practice/practice?paperId=${idOf('全真模拟卷（五）')}`)
  await learner.tap('考试模式')
  await learner.tap('立即购买')
  await payOnOlderPage(learner, '￥9.90')
  // Before the payment this choice led to buying; now it starts the exam.
  await tapOn(learner, 'practice', '考试模式')
  await expect(on(learner, 'test/test')).toBeVisible()
  await expect(learner.page).toHaveURL(/mode=1/)
  // A count of zero means that the paper's page has left the document and is not merely covered,
  // so back cannot land on it.
  await expect(learner.page.locator('.kit-page[data-route$="practice/practice"]')).toHaveCount(0)
})

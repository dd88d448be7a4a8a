/*
 * Checks home from a start onwards: its advertisements, its recovery from a failure, the gift for
 * a newcomer and a document opened over a mobile network. Where something must stay away after a
 * reload, the tests first wait for a text of the loaded home, because an empty page would pass as
 * well.
 */
import { api } from '@/config/api'
import { expect, test } from '../support/learner'

test.describe('after a start', () => {
  test.use({ greetings: true })

  test('an advertisement covers the app for a while, and another one comes once a day', async ({ learner }) => {
    const { page } = learner
    const ad = page.locator('[src*="/advertise/"]')
    const dailyAd = page.getByRole('dialog', { name: '活动' })
    await learner.open()
    await ad.waitFor()
    await dailyAd.getByRole('button', { name: '关闭' }).tap()
    await expect(dailyAd).toBeHidden()

    await page.reload()
    await expect(learner.see('精研优享')).toBeVisible()
    const places = await learner.world.received(api.NewComm.LOAD_CONTENT)
    // Two starts have made one request for this seat, so the second start did not ask for it
    // again.
    expect(places.filter(({ params }) => params['seatId'] === '1187')).toHaveLength(1)

    await expect(ad).toBeHidden()
    // A change of exam brings the daily dialog back, although it was closed before.
    await page.getByRole('heading', { name: 'QUZO' }).tap()
    await learner.tap('CSPM-2')
    await expect(dailyAd).toBeVisible()
  })
})

test('home can be loaded again after a failure, and tells the same chance as the question bank', async ({
  learner,
}) => {
  const { page, world } = learner
  // Matches a text that is nothing but a percentage, such as `63%`, on the page that is on top.
  // The locator is looked up anew at each use, so after the change of tab it reads the question
  // bank.
  const chance = page.locator('.kit-page.top').getByText(/^\d+%$/)
  // No number of times is given, so both calls go on failing until `calm` is called.
  for (const path of [api.NewHome.PRODUCT_HOME_FREE, api.NewHome.PRODUCT_TAGLIST])
    await world.disturb(path, { status: 500 })
  await learner.login()
  await learner.open()
  await expect(learner.see('网络出错了，请重试')).toBeVisible()
  await world.calm()
  await learner.tap('再试一次')
  await expect(learner.see('精研优享')).toBeVisible()

  // The figure is read from home and not written down here, since only its being the same in both
  // places matters.
  const shown = await chance.first().textContent()
  await page.getByRole('navigation').getByRole('button', { name: '题库' }).tap()
  await expect(chance.first()).toHaveText(shown!)
})

test('a newcomer is led to the gift, and left in peace after waving it away', async ({ learner }) => {
  const { page, top } = learner
  await learner.login('free')
  await learner.open()
  await learner.tap('立即领取')
  await expect(top.frameLocator('iframe').getByAltText('考试规划师的二维码')).toBeVisible()
  await learner.tap('返回')

  await page.locator('.home-gift').getByLabel('关闭').tap()
  await page.reload()
  await expect(learner.see('精研优享')).toBeVisible()
  await expect(learner.see('立即领取')).toBeHidden()
})

test('a document asks before it uses a mobile network, and the tab leads back to the top', async ({ learner }) => {
  const { page } = learner
  // The kind of network is set before the app opens; it is what makes the document ask before it
  // loads.
  await learner.takePhone({ network: '4g' })
  await learner.login()
  await learner.open()
  await learner.tap('十大知识领域思维导图')
  await expect(learner.see('是否允许非WiFi下载？')).toBeVisible()
  await learner.tap('确认')
  await expect(page.locator('canvas').first()).toContainText('十大知识领域思维导图')
  await learner.tap('返回')

  await learner.tap('回到顶部')
  await expect(learner.see('历年真题')).toBeInViewport()
})

import { tickBox } from '../support/downloading'
import { expect, test, type Learner } from '../support/learner'
import { payOnOlderPage } from '../support/paying'
import { openTab, type TabName } from '../support/screen'
import { playerOf } from '../support/watching'

const COURSE = '风险管理 精讲'
const LESSON = '预期损失怎么算'

const on = ({ page }: Learner, name: string) => page.locator(`.kit-page.top[data-route$="/${name}"]`)
const press = (learner: Learner, page: string, name: string | RegExp) =>
  on(learner, page).getByRole('button', { name }).first().tap()

async function goBack(learner: Learner, from: string, to: string) {
  await on(learner, from).getByLabel('返回').first().tap()
  await expect(on(learner, to)).toBeVisible()
}

/** The app starts anew as the other edition. */
async function switchTo({ page }: Learner, edition: string) {
  await Promise.all([page.waitForEvent('load'), page.getByLabel('应用').selectOption(edition)])
  await expect(page).toHaveTitle(edition)
}

async function chooseBanking(learner: Learner) {
  await press(learner, 'index', /QUZO/)
  await learner.tap('银行从业')
  await learner.tap('银行从业资格（初级）')
  await expect(learner.see('直播课程')).toBeVisible()
}

async function buy(learner: Learner) {
  await openTab(learner, '学习中心')
  await press(learner, 'index', '去选购')
  await press(learner, 'moreCourse', /风险管理精讲班/)
  await press(learner, 'productInfo', '立即报名')
  await learner.page.getByRole('dialog', { name: '选择班型' }).getByText('立即报名').tap()
  await payOnOlderPage(learner, '￥199')
  await expect(on(learner, 'productInfo').locator('.older-bar')).not.toContainText('立即报名')
  await goBack(learner, 'productInfo', 'moreCourse')
  await goBack(learner, 'moreCourse', 'index')
}

async function watch(learner: Learner) {
  await press(learner, 'index', COURSE)
  await press(learner, 'info', '银行风险的类别')
  await press(learner, 'info', LESSON)
  await playerOf(learner).reaches(1)
  await playerOf(learner).shows('expected-loss')
  await learner.page.goBack()
}

async function download(learner: Learner) {
  await press(learner, 'info', '下载')
  await tickBox(learner, LESSON).tap()
  await learner.tap('立即缓存')
  await expect(learner.see('已添加')).toBeVisible()
  await learner.tap('查看缓存')
  await expect(learner.see('100%')).toBeVisible({ timeout: 20_000 })
  await press(learner, 'myDownload', COURSE)
  await press(learner, 'offlineCourse', LESSON)
  const film = on(learner, 'offlineInfo').locator('video')
  await expect(film).toHaveAttribute('src', /^blob:/)
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(1)
}

/** Something that each tab shows once its answers are there. */
const tabs = { 题库: '我的错题', 学习中心: '观看记录', 我的: '离线课程', 首页: '直播课程' }

async function seeTabs(learner: Learner, shown: Partial<Record<TabName, string>>) {
  for (const [tab, text] of Object.entries(shown)) {
    await openTab(learner, tab as TabName)
    await expect(learner.top).toContainText(text, { timeout: 45_000 })
    await expect(learner.top.locator('[data-state="loading"], [data-state="failed"]')).toHaveCount(0)
  }
  await expect(learner.top.getByRole('navigation').getByRole('button')).toHaveCount(Object.keys(shown).length)
}

// The device panel stands beside the phone on a desktop.
test.use({ viewport: { width: 1100, height: 900 }, isMobile: false, hasTouch: false })

for (const [edition, shown] of Object.entries({ KEV: { 发现: '学员故事', ...tabs }, SOVELT: tabs })) {
  test(`a learner of ${edition} has every tab, and finds, buys, watches and downloads a course`, async ({
    learner,
  }) => {
    test.slow()
    await learner.login('free')
    await learner.open()
    // The next contest may invite at any time.
    await learner.page.addLocatorHandler(learner.see('稍后再说'), (later) => later.click())

    await switchTo(learner, edition)
    await chooseBanking(learner)
    await seeTabs(learner, shown)
    await buy(learner)
    await watch(learner)
    await download(learner)
  })
}

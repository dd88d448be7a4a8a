/*
 * Drives the vocabulary trainer through its daily use: logging in, setting a plan, studying a
 * group, searching and collecting words, and reviewing an earlier day. Steps move between pages
 * with `follow`, and `mark` carries a word from its question to the next card. Several tests
 * disturb one call of the service and then check that a retry loses nothing and counts nothing
 * twice. The words appear in a fixed order, so each test relies on the marks made before.
 */
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { fingerOn } from '../support/finger'
import { follow } from '../support/follow'
import { expect, test, type Learner } from '../support/learner'

const home = 'sub/words/main/home/home'
const card = (learner: Learner) => learner.top.locator('.study-words main h2')

/**
 * Checks which word is up before marking it, so a wrong order fails here and not some steps later.
 * The wait for the button to go keeps the next call from acting on the card just left.
 */
async function mark(learner: Learner, word: string, how: string) {
  await expect(card(learner)).toHaveText(word)
  await learner.tap(how)
  await learner.tap('下一词')
  await expect(learner.see('下一词')).toBeHidden()
}

/** Pulls the first wheel of the page down to its first row. */
async function turnToTop({ page, top }: Learner) {
  // The press lands 20 pixels inside the first column, and the finger then travels 120 pixels down
  // in three moves. Dragging down brings earlier rows to the middle of the wheel.
  const { x, y } = (await top.locator('.van-picker-column').first().boundingBox())!
  const finger = await fingerOn(page)
  await finger.press(x + 20, y + 20)
  for (const distance of [40, 80, 120]) await finger.moveTo(x + 20, y + 20 + distance)
  await finger.lift()
}

// Runs before the page's own scripts at each load, and only in the top window, not in frames. The
// inner quotes belong to the stored value, which is a JSON string.
test.beforeEach(({ page }) => page.addInitScript(() => self === top && (localStorage['value:wordIsFirst'] = '"yes"')))

test('a guest may turn back from the login, and finds the plan after it', async ({ learner, page }) => {
  await learner.takePhone({ oneTap: false })
  await learner.open(home)
  await follow(learner, '立即登录', 'login')
  await page.goBack()
  await expect(learner.see('登录后开始背单词')).toBeVisible()

  await follow(learner, '立即登录', 'login')
  await learner.proveNumber(cast.free.phone)
  await learner.top.getByRole('checkbox').check()
  await learner.tap('登录')
  await expect(learner.see('今日任务')).toBeVisible()
})

test('the edition whose exams have schools opens the words without asking for the exam again', async ({ learner }) => {
  await learner.takePhone({ edition: 'NUVRA' })
  await learner.login()
  await learner.open(home)
  await expect(learner.see('今日任务')).toBeVisible()
})

test('studies a group: unknown words come back, and the marks outlive a report whose answer is lost', async ({
  learner,
  page,
}) => {
  await learner.login()
  await learner.open(home)
  await follow(learner, '切换词库', 'choice_danci')
  await learner.tap('全国医学统考词库')
  await follow(learner, '修改计划', 'planSetting')
  await turnToTop(learner)
  await expect(page.locator('.van-picker-column__item--selected')).toHaveText(['5个', '10天'])
  await learner.tap('完成设置')
  await expect(learner.see('0/5')).toBeVisible()

  // The wait starts before the tap, since the sound may arrive before a later wait could catch it.
  const sound = page.waitForResponse('**/words/abdomen.mp3')
  await follow(learner, '开始背单词', 'dagang_cihui')
  expect((await sound).ok()).toBe(true)
  await mark(learner, 'abdomen', '认识')
  await mark(learner, 'acute', '不认识')
  await learner.tap('太简单')
  await learner.tap('撤销')
  await learner.tap('认识')
  // Taking back a mark puts this word with `acute` among the unknown ones, so both are asked again
  // after `anatomy`. That is why the count stands at 4/5 until `allergy` is known.
  await learner.tap('记错了')
  await learner.tap('下一词')
  await mark(learner, 'anaemia', '太简单')
  await page.goBack()
  // Declining to leave keeps the group going: the next card is `anatomy`, and the marks so far
  // still count.
  await learner.tap('否')
  await mark(learner, 'anatomy', '认识')
  await mark(learner, 'acute', '认识')
  await expect(learner.see('新词 4/5')).toBeVisible()

  await learner.world.disturb(api.Word.REPORT, { lost: true })
  await mark(learner, 'allergy', '认识')
  await expect(page.getByRole('dialog', { name: '学习记录还没有保存' })).toBeVisible()
  await learner.world.calm()
  await learner.tap('再试一次')
  await expect(learner.top.locator('.figure-row dd')).toHaveText(['5', '0', '2', /^\d\.\d$/])
  await expect(learner.see('今日任务已完成')).toBeVisible()
  await learner.tap('再背一组')
  await expect(learner.see('暂无学习任务')).toBeVisible()
  await learner.tap('返回列表')
  await expect(learner.see('5/5')).toBeVisible()
})

test('looks a word up, collects it and finds it again', async ({ learner, page }) => {
  await learner.login()
  await learner.open(home)
  await follow(learner, '搜索', 'search_danci')
  await learner.world.disturb(api.Word.SEARCH, { status: 500 })
  await page.getByPlaceholder('单词搜索').fill('str')
  await expect(learner.see('网络出错了，请重试')).toBeVisible()
  await learner.world.calm()
  await learner.tap('再试一次')
  await follow(learner, 'strong', 'danci_detail')
  await expect(learner.top.locator('.example strong')).toHaveText('strong')
  // Only one call fails, so the second tap on the same button succeeds without `calm`.
  await learner.world.disturb(api.Word.COLLECT, { status: 500, times: 1 })
  await learner.tap('收藏')
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  await learner.tap('收藏')
  await expect(page.getByRole('dialog', { name: '已加入收藏' })).toBeVisible()

  await learner.open('sub/words/main/danci_collect/danci_collect?id=3')
  await expect(learner.top.locator('.word-row')).toHaveText(['strong', 'approach', 'abandon', 'adapt'])
  await learner.tap('筛选')
  // The day comes from the browser's clock, not from the test's. Anchoring the pattern at the
  // start keeps the 5th from matching 15 or 25.
  const today = page
    .locator('.van-calendar__day', { hasText: new RegExp(`^${await page.evaluate(() => new Date().getDate())}`) })
    .first()
  // The calendar takes a range, so the same day is tapped as its start and as its end.
  await today.tap()
  await today.tap()
  await learner.tap('确认')
  await expect(learner.see('清除筛选')).toBeVisible()
  await expect(learner.top.locator('.word-row')).toHaveText(['strong'])
  expect((await learner.world.received(api.Word.COLLECTIONLIST)).at(-1)!.params['endDate']).toMatch(/^\d{4}-\d\d-\d\d$/)
  await learner.tap('清除筛选')
  await learner.tap('筛选')
  // An open calendar has to be seen first; otherwise the count of zero below would also pass while
  // it is still closed.
  await expect(today).toBeVisible()
  await expect(page.locator('.van-calendar__day--start-end')).toHaveCount(0)
})

test('reviews a day: a slow save that is repeated counts once and leaves once', async ({ learner, page }) => {
  await learner.login()
  await learner.open(home)
  await follow(learner, '已学习', 'study_recoder')
  await learner.tap('编辑')
  await learner.tap('选择ambition')
  await learner.top.locator('footer').getByText('太简单').tap()
  await learner.tap('标为简单')
  await expect(learner.see('全部4词')).toBeVisible()

  await learner.top.locator('section', { hasText: 'approach' }).getByText('复习', { exact: true }).tap()
  await mark(learner, 'approach', '认识')
  await mark(learner, 'attitude', '不认识')
  // Holds back the first save for seven seconds, long enough for the page to give up on it. The
  // repeated save is not delayed and overtakes it.
  await learner.world.disturb(api.Word.REVIEW_SAVE, { delay: 7000, times: 1 })
  const late = page.waitForRequest('**/reviewSave.do*')
  await page.goBack()
  await expect(learner.see('网络异常，请重试')).toBeVisible()
  await learner.tap('确定')
  await expect(learner.see('认识 +0/复习 +1')).toBeVisible()
  // The slow first save must be answered too before the totals are read, or a double count could
  // still come after the check. One review of `approach` gives +1, not +2.
  await (await late).response()

  await learner.top.getByRole('tab', { name: '复习中' }).tap()
  await expect(learner.top.locator('.word-row', { hasText: 'approach' })).toContainText('认识 +1/复习 +1')
})

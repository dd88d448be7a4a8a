/*
 * Covers the separate pages for practising: daily papers, knowledge points, frequent points and
 * errors, search, and essays. Most tests open a page directly, begin a run or a search there, and
 * then check what the page shows on return. Limits, questions and time spans are imported from the
 * simulated service, so the expectations follow its data. Delays and failures are set on that
 * service before the tap or search they are meant to affect.
 */
import { api } from '@/config/api'
import { shitisIn } from '../../service/world/bank/papers/bank'
import { FREE_SEARCHES } from '../../service/world/bank/searches'
import { subjects } from '../../service/world/exams/subjects'
import { DAY } from '../../service/world/time'
import { expect, test, type Learner } from '../support/learner'

const bank = (page: string) => `/subView/exam/main/${page}`

const button = ({ top }: Learner, name: string) => top.getByRole('button', { name, exact: true })

/**
 * Answers one question and leaves the run open. The poll counts the answers submitted since the
 * test began and wants exactly one, so a second call in the same test would find two and fail.
 */
async function answerOneAndLeave(learner: Learner) {
  await learner.top.getByRole('radio').first().tap()
  await expect.poll(() => learner.world.received(api.NewExam.SUBMITASW)).toHaveLength(1)
  await button(learner, '返回').tap()
  await learner.tap('退出')
}

test('checks in with the daily paper, and finds the day in the calendar', async ({ learner }) => {
  await learner.login('free')
  await learner.open(bank('practice/practice'))
  await expect(learner.see('未做题')).toBeVisible()
  await button(learner, '开始做题').first().tap()
  await learner.tap('练习模式')
  await answerOneAndLeave(learner)

  await expect(learner.top).toContainText('已累计打卡1天')
  // An absent text counts as hidden at once. The check before it waits for the new total, so this
  // one is made on a row that is already up to date.
  await expect(learner.see('今日未打卡')).toBeHidden()
  await learner.tap('日历')
  await expect(learner.top).toContainText('打卡题数1题')
  // Exactly one day may carry the mark. The $ ties the match to the end of the label.
  await expect(learner.top.getByLabel(/已打卡$/)).toHaveCount(1)
})

test('the list of daily papers tells which one was begun', async ({ learner }) => {
  await learner.login('free')
  await learner.open(bank('practiceDaily/practiceDaily'))
  await button(learner, '开始做题').first().tap()
  await learner.tap('练习模式')
  await answerOneAndLeave(learner)
  await expect(learner.see('继续做题')).toBeVisible()
})

test('practises a point with the count that was set, and is offered to go on', async ({ learner }) => {
  await learner.login('free')
  await learner.open(bank('brushSett/brushSett'))
  await learner.tap('5')
  await learner.tap('保存当前设置')
  // Saving leads to the main page by itself. Without this wait, that navigation could overtake the
  // opening of the next page.
  await expect(learner.top).toHaveAttribute('data-route', 'pages/main/main/index/index')
  await learner.open(bank('knowledge/knowledge'))
  await expect(learner.see('立即解锁')).toBeVisible()
  await button(learner, '开始').first().tap()
  // The total of 5 comes from the setting saved above.
  await expect(learner.top).toContainText('1/5')
  await answerOneAndLeave(learner)

  // No first() here: Playwright refuses to tap when several elements match, so exactly one point
  // may offer to go on.
  await button(learner, '继续').tap()
  await expect(learner.see('有未完成的测试，是否继续？')).toBeVisible()
})

test('begins a frequent point once for two taps, and comes back to the same run without a question', async ({
  learner,
}) => {
  await learner.login('free')
  // Slows the three calls on the way into a run, so that the second tap falls while the first is
  // still at work. Two uses of the delay would cover a second start as well, if one were wrongly
  // made.
  for (const path of [api.NewExam.QUERYTEST, api.NewExam.DOAUTH, api.NewExam.STARTEXAM])
    await learner.world.disturb(path, { delay: 300, times: 2 })
  await learner.open(bank('highKnowList/highKnowList'))
  await button(learner, '做题').first().dblclick()
  // The address names the run once it has begun. Counting the starts earlier could miss a late
  // one.
  await learner.page.waitForURL(/paperLogId/)
  expect(await learner.world.received(api.NewExam.STARTEXAM)).toHaveLength(1)
  const run = learner.page.url()
  await answerOneAndLeave(learner)

  await button(learner, '继续').tap()
  // Matching the whole address proves that it is the same run, and reaching it by a single tap
  // proves that no question came between.
  await expect(learner.page).toHaveURL(run)
})

test('opens the frequent errors down to a single point, and practises its own', async ({ learner }) => {
  const toggles = learner.top.getByRole('button', { name: /下级知识点$/ })
  await learner.login()
  await learner.open(bank('highFreqError/highFreqError'))
  await toggles.nth(0).tap()
  // Opening the first entry reveals toggles below it, so index 1 is now its first child. Opening
  // that one brings out the third level used next.
  await toggles.nth(1).tap()
  const point = learner.top.locator('li li li').first()
  // The pattern captures the digits after 题数, and the skipped first element is the whole match. A
  // point showing 题数：7 must open a run that reads 1/7.
  const [, count] = /题数：(\d+)/.exec(await point.innerText())!
  await point.getByRole('button', { name: '消灭错题' }).tap()
  await expect(learner.top).toContainText(`1/${count}`)
})

test('searches as a guest, keeps the results through a failure, and asks for a login', async ({ learner }) => {
  const field = learner.page.getByPlaceholder('输入关键词搜索')
  const results = learner.top.locator('.result')
  await learner.open(bank('search/search'))
  await field.fill('风险')
  await field.press('Enter')
  await expect(results).toHaveCount(10)
  await results.last().scrollIntoViewIfNeeded()
  await learner.top.locator('.list-footer').scrollIntoViewIfNeeded()
  // The first ten results are there already, so an eleventh proves that reaching the foot has
  // loaded another page.
  await expect(results.nth(10)).toBeAttached()

  // No number of times is given, so the failure holds for the rest of the test.
  await learner.world.disturb(api.NewExam.SHITILIST, { status: 502 })
  await field.fill('进度')
  // The wait is set up together with the key press, as an answer that came before anyone listened
  // would be missed. After the 502 the earlier results must still be there to tap.
  await Promise.all([learner.page.waitForResponse((answer) => answer.status() === 502), field.press('Enter')])
  await results.first().tap()
  await expect(learner.see('立即登录')).toBeVisible()
  await learner.tap('关闭')

  await learner.tap('清空')
  // The latest term comes first, and the one whose search failed is remembered too.
  await expect(learner.top.locator('.chips button')).toHaveText(['进度', '风险'])
})

test("says when the day's free searches are used up, and searches again the next day", async ({ learner }) => {
  const { page, top, world } = learner
  // Resolves once the service has answered, so that the searches are counted one after another.
  async function search(keyword: string) {
    const field = page.getByPlaceholder('输入关键词搜索')
    await field.fill(keyword)
    await Promise.all([
      page.waitForResponse((answer) => answer.url().includes(api.NewExam.SHITILIST)),
      field.press('Enter'),
    ])
  }
  await learner.login('free')
  await learner.open(bank('search/search'))
  for (let count = 0; count < FREE_SEARCHES; count++) await search(`第${count}个词`)
  // The allowance is spent, yet a word that was already searched is still answered, here with no
  // results. The new word after it is refused.
  await search('第0个词')
  await expect(learner.see('没有查询到内容，换个词试试')).toBeVisible()

  await search('风险')
  await expect(learner.top.getByRole('heading', { name: '今日次数已用完' })).toBeVisible()

  await world.shiftClock(DAY)
  await search('风险')
  await expect(top.locator('.result').first()).toBeVisible()
})

test('collects a question, writes a note on it, and steps to the next about its material', async ({ learner }) => {
  // Relies on the first two questions with a material sharing the same one: 第2题 below must lead
  // from the first to the second.
  const [first, second] = subjects.projects.areas.flatMap(shitisIn).filter(({ material }) => material)
  await learner.login()
  await learner.open(bank(`search/searchDetails?id=${first!.id}&form=notes`))
  await button(learner, '收藏').tap()
  await expect(learner.see(/收藏成功$/)).toBeVisible()

  await button(learner, '笔记').tap()
  await learner.page.getByRole('textbox').fill('先读问题，再读材料')
  await learner.tap(/^(保存|提交|发布|确定)$/)
  await expect(learner.top.locator('.question-writings').last()).toContainText('先读问题，再读材料')

  await button(learner, '关联题').tap()
  await learner.tap('第2题')
  // The form parameter must survive the step to the other question, along with the new id.
  await expect(learner.page).toHaveURL(new RegExp(`id=${second!.id}&form=notes`))
  await expect(button(learner, '关联题')).toBeVisible()
})

test('reads a model essay by night, and finds an essay paper as dark', async ({ learner }) => {
  await learner.login()
  await learner.open(bank('paperList/paperList'))
  await button(learner, '范文').first().tap()
  await learner.tap('论医院预约平台项目的范围管理')
  await button(learner, '设置').tap()
  await learner.tap('夜间')
  // With the settings open, going back closes them and stays on the essay. The button tapped
  // afterwards is what leaves it.
  await learner.page.goBack()
  await expect(learner.see('夜间')).toBeHidden()
  await button(learner, '返回').tap()
  await expect(learner.see('已查看')).toBeVisible()

  await button(learner, '论文练习').first().tap()
  await learner
    .see(/论文真题/)
    .first()
    .tap()
  await learner.tap('练习模式')
  // Night was chosen while reading the essay, so the setting must carry over to the answering
  // page.
  await expect(learner.top.locator('.answering.night')).toBeVisible()
})

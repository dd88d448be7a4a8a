import type { Locator } from '@playwright/test'
import { api, apiExtra } from '@/config/api'
import { fingerOn } from '../support/finger'
import { expect, test, type Learner } from '../support/learner'
import { card } from '../support/screen'

const TAB = '/pages/main/course/index/index'

const tab = (learner: Learner, name: string) => learner.top.getByRole('tab', { name, exact: true })

async function hold(target: Locator, until: Locator) {
  await target.scrollIntoViewIfNeeded()
  const { x, y } = (await target.boundingBox())!
  const finger = await fingerOn(target.page())
  await finger.press(x + 20, y + 20)
  await expect(until).toBeVisible()
  await finger.lift()
}

test('does a task of the day, and finds it done in the plan and among all tasks', async ({ learner }) => {
  const { page, top } = learner
  await learner.login()
  await learner.open(TAB)
  await card(learner, '计算题公式速查').getByText('去完成').tap()
  await expect(page.locator('iframe').last()).toBeVisible()
  await page.goBack()
  await expect(card(learner, '计算题公式速查')).toContainText('100%')

  await learner.tap('查看全部课程任务')
  const finished = top.getByRole('button', { name: /^\d+ ?已完成$/ })
  await finished.tap()
  await expect(finished).toHaveAttribute('aria-pressed', 'true')
  const done = Number(await finished.locator('b').textContent())
  await expect(top.getByRole('article')).toHaveCount(done)
  await top.getByRole('button', { name: '课程任务' }).tap()
  await page.getByRole('group', { name: '阶段' }).getByText('预习').tap()
  await learner.tap('确认')
  await expect(top.getByRole('article').getByRole('heading')).toHaveText(['制定项目章程', '计算题公式速查'])
})

test('shows the seconds just watched to who comes back from a lesson', async ({ learner }) => {
  test.slow()
  const task = card(learner, '第二节 成本控制')
  await learner.login()
  await learner.open(TAB)
  await task.getByText('去完成').tap()
  const logs = async () => (await learner.world.received(api.NewCourse.VIDEOLOG_ADD)).map(({ params }) => params)
  await expect.poll(logs, { timeout: 60_000 }).toContainEqual(expect.objectContaining({ watchPoint: '10' }))
  await learner.page.goBack()
  await expect(task).toContainText(/00:(?!00)\d\d\/02:00/)
})

test('brings today’s marks back with 今日, and never shows one day’s tasks under another', async ({ learner }) => {
  const { top, world } = learner
  await learner.login()
  await learner.open(TAB)
  await expect(card(learner, '挣值分析')).toBeVisible()
  await learner.tap('月')
  for (let turns = 0; turns < 3; turns++) await learner.tap('上一月')
  await expect(top.locator('.waits')).toHaveCount(0)

  await world.disturb(api.NewCourse.SCHEDULE_LIST, { status: 503, times: 1 })
  await learner.tap(/^\d+月15/)
  await learner.tap('再试一次')
  await expect(learner.see('暂无学习计划')).toBeVisible()
  await learner.tap('今日')
  await expect(top.locator('[aria-current="date"] .waits')).toBeVisible()
  await expect(card(learner, '挣值分析')).toBeVisible()
})

test('pins a course, filters by tag, and goes on with the last lesson', async ({ learner }) => {
  const { top, page } = learner
  await learner.login()
  await learner.open(TAB)
  await tab(learner, '课程').tap()
  await hold(card(learner, '三十五学时在线课'), page.getByRole('dialog'))
  await learner.tap('置顶')
  await expect(top.getByRole('article').first()).toContainText(/置顶.*三十五学时在线课/)
  await learner.tap('直播带学')
  await expect(top.getByRole('article').getByRole('heading')).toHaveText(['全程通关班 直播带学'])
  await learner.tap('继续学习')
  await expect(page).toHaveURL(/play\/play\?courseId=7002&courseItemId=700209/)
})

test('leads from an exam without courses to the one that has them, and drops the offers with it', async ({
  learner,
}) => {
  await learner.login()
  await learner.chooseExam('1:103:164:')
  await learner.open(TAB)
  await expect(learner.see('添加老师，制定学习计划')).toBeVisible()
  await learner.tap('切换')
  await expect(learner.see('全程通关 1 班')).toBeVisible()
  const levels = await learner.world.received(api.NewUser.USERROOT)
  expect(levels.some(({ params }) => params['subjectPath'] === '1:103:163:')).toBe(true)
  await expect(learner.see('切换')).toBeHidden()
  await learner.tap('月')
  for (let turns = 0; turns < 3; turns++) await learner.tap('上一月')
  await learner.tap(/^\d+月15/)
  await expect(learner.see('暂无学习计划')).toBeVisible()
  await expect(learner.see('添加老师，制定学习计划')).toBeHidden()
})

test('remembers the tab of the materials, and opens a file that the learner was given', async ({ learner }) => {
  await learner.login()
  await learner.open(TAB)
  await tab(learner, '资料').tap()
  await tab(learner, '活动资料').tap()
  await tab(learner, '计划').tap()
  await tab(learner, '资料').tap()
  await learner.tap('活动领取资料')
  await learner.top.locator('.file-list').getByRole('button', { name: '学习', exact: true }).first().tap()
  await expect(learner.page.locator('canvas').first()).toContainText('上一考期冲刺讲义')
})

test('books a tutor, and keeps a homework text through a failed save', async ({ learner }) => {
  const sheet = learner.page.getByRole('dialog').filter({ visible: true })
  await learner.login()
  await learner.chooseExam('2:405:')
  await learner.open(TAB)
  await learner.page.addStyleTag({ content: '.calendar-page h2 { font-size: 22px !important }' }) // as with large letters
  await learner.tap('上一周')
  await learner.tap('今日')
  await learner.tap('去预约')
  await sheet.getByRole('group', { name: '上课日期' }).getByRole('button').first().tap()
  await sheet.getByRole('button', { name: /程书遥/ }).tap()
  await learner.tap('17:30-18:15')
  await learner.world.disturb(apiExtra.TrainAppoint.SAVE, {
    answer: { resultCode: 'TAKEN', resultMsg: '该时间段已被预约，请重新选择' },
    times: 1,
  })
  await learner.tap('确认预约')
  await expect(learner.see('该时间段已被预约，请重新选择')).toBeVisible()
  await learner.tap('确认预约')
  await expect(card(learner, '摸底与学习规划')).toContainText(/已预约：程书遥 · \d+月\d+日 17:30-18:15/)

  await learner.tap('查看作业')
  await sheet.getByText('去完成').tap()
  await sheet.getByRole('textbox').fill('It is never too late & 100% true.')
  await learner.world.disturb(apiExtra.Homework.SAVE, {
    answer: { resultCode: 'BUSY', resultMsg: '稍后再试' },
    times: 1,
  })
  await learner.tap('保存')
  await expect(learner.see('稍后再试')).toBeVisible()
  await learner.tap('保存')
  await expect(sheet.getByText('已完成')).toBeVisible()
  await learner.tap('查看')
  await expect(sheet.getByRole('textbox')).toHaveValue('It is never too late & 100% true.')
})

test('a tutor’s times or homework that did not load are not said to be none', async ({ learner }) => {
  const sheet = learner.page.getByRole('dialog').filter({ visible: true })
  const answer = { resultCode: 'BUSY', resultMsg: 'E503', friendlyMsg: '稍后再试' }
  await learner.login()
  await learner.chooseExam('2:405:')
  await learner.open(TAB)
  for (const [path, button, content] of [
    [apiExtra.TrainAppoint.LOAD_PLANS, '去预约', '请先选择上课日期'],
    [apiExtra.Homework.LIST, '查看作业', '随堂测验'],
  ] as const) {
    await learner.world.disturb(path, { answer, times: 1 })
    await learner.tap(button)
    await expect(sheet).toContainText('稍后再试')
    await learner.tap('再试一次')
    await expect(sheet).toContainText(content)
    await sheet.getByLabel('关闭').tap()
    await expect(sheet).toHaveCount(0)
  }
})

async function openOlderCentre(learner: Learner, appVersion = '') {
  await learner.takePhone({ edition: 'KEV', appVersion })
  await learner.login()
  await learner.chooseExam('1:103:111215:', 'older')
  await learner.open(TAB)
}

test('pins a course in the older centre', async ({ learner }) => {
  const row = learner.top.getByRole('button', { name: /项目集管理认证 考点精讲/ })
  await openOlderCentre(learner)
  await hold(row, learner.page.getByRole('dialog'))
  await learner.tap('置顶')
  await expect(row).toContainText(/置顶\s*0\/4 学习进度/)
})

test('spares who has seen home the beginner guide', async ({ learner }) => {
  await learner.takePhone({ edition: 'KEV', appVersion: '4.0.0.100' })
  await learner.chooseExam('1:109:301:', 'older')
  await learner.open()
  await expect(learner.see('视频课程')).toBeVisible()
  await expect(learner.page.getByRole('dialog').filter({ visible: true })).toHaveCount(0)
})

test('hands the last step of the beginner guide to the my tab', async ({ learner }) => {
  await learner.reachGuideStep(2)
  await openOlderCentre(learner, '4.0.0.100')
  for (const step of [2, 3, 4, 5]) {
    await expect(learner.see(`${step} / 6`)).toBeVisible()
    await learner.tap('下一步')
  }
  await expect(learner.see('开始体验4.0版本')).toBeVisible()
})

/*
 * Practises from the question bank's main page and its chapter list, and checks how a row changes
 * once the learner has been away on a paper. Rows are found by the name they hold, and buttons are
 * tapped within them, because the same label recurs from row to row. The tests leave a paper or
 * hand it in, then look at the list they return to without opening it anew. Requests recorded by
 * the simulated service confirm what was sent, and how often.
 */
import { api } from '@/config/api'
import { sitBriefly } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'

const BANK = '/pages/main/exam/index/index'

/** The innermost entry of a list that holds this name. */
const row = ({ page }: Learner, name: string) => page.locator('.kit-page.top li').filter({ hasText: name }).last()

/**
 * Looks for the button inside one row by its exact name, so that 继续 or 重做 of another chapter is
 * not hit.
 */
const tapIn = (learner: Learner, name: string, button: string) =>
  row(learner, name).getByRole('button', { name: button, exact: true }).tap()

async function leavePaper(learner: Learner) {
  // The answer card shows that the paper has loaded. Going back sooner could miss the question
  // that 退出 answers.
  await expect(learner.see('答题卡')).toBeVisible()
  await learner.tap('返回')
  await learner.tap('退出')
}

test('begins a chapter, finds it open, and begins it afresh', async ({ learner }) => {
  await learner.login()
  await learner.open(BANK)
  await tapIn(learner, '第三章', '第三章 进度管理')
  await learner.tap('练习模式')
  await leavePaper(learner)

  await tapIn(learner, '第三章', '继续')
  await learner.tap('重新开始')
  await learner.tap('确认')
  await learner.tap('考试模式')
  await expect(learner.see('答题卡')).toBeVisible()
  // Requests come in the order they were made: the practice first, then the exam begun afresh. If
  // one were absent, its mode would be undefined and the comparison would fail.
  const [first, second] = await learner.world.received(api.NewExam.STARTEXAM)
  expect([first?.params['testModel'], second?.params['testModel']]).toEqual(['Exercise', 'Exam'])
})

test('a list shows the report of the paper that the learner comes back from', async ({ learner }) => {
  await learner.login()
  await learner.open('/subView/exam/main/chapterExercise/chapterExercise')
  await tapIn(learner, '第三章', '开始答题')
  await learner.tap('考试模式')
  await sitBriefly(learner)
  await expect(learner.see('全部解析')).toBeVisible()
  await learner.tap('返回')
  // The list was not opened again, so the row must have been renewed on the return from the
  // report.
  await expect(row(learner, '第三章')).toContainText('做题报告')
  const [first] = await learner.world.received(api.NewExam.PAPERLIST)
  expect(first?.params).not.toHaveProperty('schoolId')
})

test('clears a knowledge point only when told to, and counts it anew', async ({ learner }) => {
  await learner.chooseExam('1:103:111794:111802:')
  await learner.login()
  await learner.open(BANK)
  await learner.tap('启动与整合的下级知识点')
  await expect(row(learner, '立项与章程')).toContainText('5/5')
  const done = learner.top.locator('dl > div').filter({ hasText: '已做' })
  // parseInt reads the leading digits and stops at the first other character, so 12题已做 would give
  // 12.
  const doneBefore = Number.parseInt(await done.innerText())

  await tapIn(learner, '立项与章程', '重做')
  // Cancelling must change nothing. The single REWORK request counted at the end belongs to the
  // confirmed attempt.
  await learner.tap('取消')
  await tapIn(learner, '立项与章程', '重做')
  await learner.tap('确定')
  await leavePaper(learner)

  // One of the five is open only to those who have answered it or bought this exam's question bank.
  await expect(row(learner, '立项与章程')).toContainText('0/4')
  // All five answers of the point are taken off the total, although just four questions can be
  // practised again.
  await expect(done).toHaveText(`${doneBefore - 5}题已做`)
  expect(await learner.world.received(api.NewExam.REWORK)).toHaveLength(1)
})

test('lists the papers and knowledge points of all classes where an exam has several', async ({ learner }) => {
  await learner.takePhone({ edition: 'TESSAROTIKU' })
  await learner.chooseExam('2:338:')
  await learner.open(BANK)
  await learner.tap('历年真题')
  // The names are completed to 英语二真题 and 综合能力真题, one paper from each of two classes, both expected
  // in the same list.
  for (const name of ['英语二', '综合能力']) await expect(row(learner, `${name}真题`).first()).toBeVisible()
  await learner.tap('返回')
  await learner.tap('知识点练习')
  for (const point of ['数学与逻辑', '完形与阅读']) await expect(learner.see(point)).toBeVisible()
})

test('leaves the other ways to practise when the chapters fail, and asks guests to log in', async ({ learner }) => {
  // Set before the page opens, so that its first request for the chapters fails. With times at 1
  // the retry gets a normal answer.
  await learner.world.disturb(api.NewExam.PAPERLIST, { status: 500, times: 1 })
  await learner.open(BANK)
  await expect(learner.see('历年真题')).toBeVisible()
  await learner.tap('再试一次')
  await tapIn(learner, '第一章', '第一章 启动与整合')
  await expect(learner.see('本机号一键登录')).toBeVisible()
})

test('the check-in row moves on at midnight, and the tabs name nothing that is not there', async ({ learner }) => {
  const { page } = learner
  // The clock must be in place before the page loads, or the page would start on real time. Months
  // count from 0, so this is 31 January at 23:50.
  await page.clock.install({ time: new Date(2027, 0, 31, 23, 50) })
  await learner.open('/pages/main/exam/index/index')
  const today = learner.top.locator('.today b')
  await expect(today).toHaveText('31')
  // Reads as fifteen minutes, not hours: 23:50 becomes 00:05 on 1 February. The text must match in
  // full, so a lingering 31 does not pass for 1.
  await page.clock.fastForward('15:00')
  await expect(today).toHaveText('1')
  await expect(page.locator('[role=tab][aria-controls]')).toHaveCount(0)
})

/*
 * Chooses exams in the ways open to a learner and checks what the other pages make of the choice.
 * Failures and prepared answers are set up through `world`, which also tells which calls the
 * services have received. Several tests leave the chooser and come back to it, since the pressed
 * button there shows which exam is in force.
 */
import { api } from '@/config/api'
import { expect, test } from '../support/learner'

test('the first start asks for an exam, which every tab then follows', async ({ learner }) => {
  const { page, world } = learner
  // Looked for within the navigation, because the pages have entries with the same names as the
  // tabs.
  const tab = (name: string) => page.getByRole('navigation').getByRole('button', { name })
  const title = page.getByRole('heading', { name: '选择一门考试' })
  await learner.chooseNoExam()
  await learner.open()
  await expect(title).toBeVisible()
  await expect(learner.see('返回')).toBeHidden()

  await learner.tap('QUZO')
  await expect(title).toBeHidden()
  await tab('题库').tap()
  await page.waitForURL(/main\/exam\/index/) // home has an entry of this name too
  await expect(learner.see('章节练习').first()).toBeVisible()

  await tab('精选').tap()
  await page.getByRole('heading', { name: 'QUZO' }).tap()
  await expect(page.getByRole('button', { name: 'QUZO', pressed: true })).toBeVisible()
  await learner.tap('CSPM-2')
  await expect(title).toBeHidden()
  await expect(learner.see('CSPM-2')).toBeVisible()
  await tab('题库').tap()
  await expect(learner.see('知识点混合练习')).toBeVisible()
  // The chooser was opened twice, but its list was asked for once.
  expect((await world.received(api.ChooseTest.ALLTest)).length).toBe(1)
})

test('a change of exam that fails keeps the former exam and says so', async ({ learner }) => {
  const { page, world } = learner
  await learner.open('/pages/main/main/chooseExam/chooseExam')
  await learner.tap('在职研究生')
  // Only the first call fails, so the same choice can succeed at the end of the test.
  await world.disturb(api.Exam.TIKU_RES_CLASSIFY, { status: 500, times: 1 })
  await learner.tap('同等学力申硕')
  await expect(learner.see('选择失败，请重试')).toBeVisible()
  // After a reload the pressed button can come only from what was kept, not from what the page
  // still had in memory.
  await page.reload()
  await learner.tap('项目管理')
  await expect(page.getByRole('button', { name: 'QUZO', pressed: true })).toBeVisible()

  await learner.tap('在职研究生')
  await learner.tap('同等学力申硕')
  await expect(learner.see('同等学力申硕')).toBeVisible()
})

test('a list of exams that does not load is tried on the standby host before the learner is asked to wait', async ({
  learner,
}) => {
  const { world } = learner
  // The four failures cover the four calls whose hosts are listed below, the third of them on the
  // standby host. The next call, after the learner asks again, gets the real list.
  await world.disturb(api.ChooseTest.ALLTest, { status: 502, times: 4 })
  await learner.open('/pages/quzo/main/chooseExam/chooseExam')
  await learner.tap('稍后再试')
  const hosts = (await world.received(api.ChooseTest.ALLTest)).map(({ host }) => host)
  expect(hosts).toEqual(['api.quzo.example', 'api.quzo.example', 'api2.quzo.example', 'api.quzo.example'])
  await learner.tap('再试一次')
  await expect(learner.see('QUZO')).toBeVisible()
})

test('another exam can be chosen after the last of my own was deleted', async ({ learner }) => {
  // The list holds a single exam, so deleting it leaves the learner with none of their own.
  const own = { resultCode: 'SUCCESS', model: [{ id: 136, name: 'ACP', classifyId: '1:103:165:' }] }
  await learner.world.disturb(api.ChooseTest.MY, { answer: own })
  await learner.login()
  await learner.open('/pages/main/main/chooseExam/chooseExam')
  await learner.tap('管理')
  await learner.tap('删除ACP')
  // The pattern ties only the beginning of the name, so the button is found also if more text
  // follows.
  await learner.top.getByRole('button', { name: /^QUZO/ }).tap()
  await expect(learner.see('选择我的考试')).toBeHidden()
})

test('a list is told of an exam, but who has none of their own is asked to choose one', async ({ learner }) => {
  await learner.chooseNoExam()
  await learner.open('/pages/quzo/main/chooseExam/chooseExam?noChange=Y')
  await learner.tap('QUZO')
  await expect(learner.see('请选择科目')).toBeVisible()
})

test('the exam for bank staff asks for a subject, which its question bank then shows', async ({ learner }) => {
  const { page, top } = learner
  await learner.open()
  await expect(learner.see('精研优享')).toBeVisible()
  await learner.open('/pages/main/main/chooseExam/chooseExam')
  await learner.tap('银行从业')
  await learner.tap('银行从业资格（初级）')
  // The second subject is taken, since a page that merely fell back on the first one would
  // otherwise pass. Its name is read from the dialog before the tap, and then looked for on home
  // and among the tabs of the question bank.
  const subject = page.getByRole('dialog', { name: '选择科目' }).getByRole('button').nth(1)
  const name = await subject.innerText()
  await subject.tap()
  await expect(top.getByRole('heading', { name })).toBeVisible()

  await page.getByRole('navigation').getByRole('button', { name: '题库' }).tap()
  await expect(top.getByRole('tab', { name, selected: true })).toBeVisible()
})

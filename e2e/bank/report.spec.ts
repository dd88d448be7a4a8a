/*
 * Plays the question bank through the browser, from a first paper to its report. One test brings
 * in a newcomer, answers three questions, hands the paper in and looks for the same result on the
 * report, in the paper's row and on the tab, so its figures all follow from those three answers
 * and the total read off the page. The other makes the report call fail until the learner asks
 * again.
 */
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'

/** Registers somebody who has never answered a question, and comes to the question-bank tab with its knowledge tree. */
async function register(learner: Learner) {
  const { page } = learner
  await learner.takePhone({ oneTap: false })
  await learner.chooseExam('1:103:111794:111802:')
  await learner.open('/pages/main/comm/outlink/outlink?isLogin=1&pageCode=exam_index')
  await page.getByRole('checkbox').filter({ visible: true }).check()
  await learner.proveNumber(cast.stranger.phone)
  await learner.tap('登录')
  await page.getByRole('dialog').getByLabel('关闭').tap()
}

test('tells the same story in the report, in the row of the paper and on the tab', async ({ learner }) => {
  test.slow()
  const { page } = learner
  const top = page.locator('.kit-page.top').last()
  await register(learner)
  await page.getByRole('button', { name: '章节练习' }).tap()
  await learner.see('开始答题').first().tap()
  await learner.tap('考试模式')

  // The total is read from the page, so the test holds for a paper of another length. `Number`
  // turns the whole match into NaN, which the destructuring skips.
  const [, count] = /1\/(\d+)/.exec(await top.locator('.position').innerText())!.map(Number)
  for (const [at, option] of ['A', 'B', 'C'].entries()) {
    await expect(top).toContainText(`${at + 1}/${count}`)
    await page.waitForTimeout(400) // a quicker tap counts as the second of a double tap
    await top.getByRole('radio', { name: option }).tap()
  }
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')

  await page.getByRole('dialog', { name: '题目不够刷？' }).getByLabel('关闭').tap()
  for (const figure of [`答对2/${count}`, '答对2题', '答错1题', `未答${count! - 3}题`, `共${count}题，答对2题`])
    await expect(top).toContainText(figure)

  await learner.tap('第3题，答错')
  await expect(top).toContainText(`全部解析3/${count}`)
  await learner.tap('返回')
  await learner.tap('错题解析')
  // The walk through the mistakes takes in unanswered questions too: of 20, two are right, so 18
  // remain.
  await expect(top).toContainText(`错题解析1/${count! - 2}`)
  await learner.tap('返回')
  await learner.tap('返回')

  await expect(learner.see('做题报告')).toBeVisible()
  await learner.tap('返回')
  // The row divides by the answered questions, 2 of 3, while the tab below divides by the whole
  // paper: 2 of 20 would give 10%.
  await expect(top).toContainText('3题已做67%正确率')
  await page.getByRole('button', { name: '章节练习' }).tap()
  await expect(top).toContainText(`平均正确率：${Math.round(200 / count!)}%`)
})

test('asks again for a report that did not arrive', async ({ learner }) => {
  await learner.login()
  await learner.world.disturb(api.NewExam.PAPERLOGREPORT, { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' } })
  await learner.open('/subView/exam/main/testReport/testReport?id=50002')
  await expect(learner.see('再试一次')).toBeVisible()
  await learner.world.calm()
  await learner.tap('再试一次')
  await expect(learner.see('得分变化')).toBeVisible()
})

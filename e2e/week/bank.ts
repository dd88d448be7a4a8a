import { handIn, sitBriefly } from '../support/handIn'
import { expect, type Learner } from '../support/learner'
import { backTo, card, dialog, innerTab, on, openTab, row } from '../support/screen'
import { freePaper, lockedPaper } from './story'

export async function practiseForFree(learner: Learner) {
  await openTab(learner, '题库')
  await learner.tap(freePaper)
  await learner.tap('考试模式')
  await answer(learner, [/^A/, /^A/, /^B/])
  await expect(learner.top).toContainText(/4\/\d+/)
  await handIn(learner)
  await dialog(learner, '题目不够刷？').getByLabel('关闭').tap()
  await expect(on(learner, 'testReport')).toContainText(/答对1题\s*答错2题\s*未答\d+题/)
  await backTo(learner, 'exam/index/index')
  await expect(row(learner, freePaper)).toContainText(/平均正确率\s*\d%.*共做过1次/)
}

export async function meetLockedPaper(learner: Learner) {
  await learner.tap(lockedPaper)
  await expect(dialog(learner, '温馨提示')).toContainText('暂无权限，请先开通')
}

export async function findPaperUnlocked(learner: Learner) {
  await openTab(learner, '题库')
  await learner.tap(lockedPaper)
  await expect(learner.see('考试模式')).toBeVisible()
  await backTo(learner, 'exam/index/index')
}

/** About one of Monday's two errors. Ends in the error book. */
export async function askTutor(learner: Learner) {
  await openTab(learner, '题库')
  await learner.tap('错题本')
  await expect(on(learner, 'errorList')).toContainText('共2道错题')
  await learner.top.getByRole('button', { name: /^公司同时推进/ }).tap()
  await learner.tap('还不明白？试试问问小澜AI')
  await learner.tap('请帮我讲解一下这道题')
  await expect(learner.see('重新回答')).toBeVisible({ timeout: 60_000 })
  await expect(card(learner, '这道题考')).toContainText('答案是 D“项目管理办公室”')
  await backTo(learner, 'test/test', 'errorList')
}

export async function clearErrorBook(learner: Learner) {
  await learner.tap('累计做对2次移除')
  await learner.tap('减少')
  await learner.tap('保存')
  await expect(learner.see('累计做对1次移除')).toBeVisible()
  await learner.tap('错题练习')
  await learner.tap('确定')
  await answer(learner, [/项目管理办公室|弱矩阵型/, /项目管理办公室|弱矩阵型/])
  await learner.tap('交卷并查看结果')
  await expect(on(learner, 'testReport')).toContainText('答对2/2')
  await backTo(learner, 'brushSettColl', 'errorList')
  await expect(learner.top).toContainText('共0道错题')
}

export async function sitContest(learner: Learner) {
  await openTab(learner, '题库')
  await innerTab(learner, '模考').tap()
  await row(learner, '全国模考大赛 2月28日场').getByRole('button', { name: '查看详情' }).tap()
  await learner.tap('开始考试')
  await learner.tap('打开试卷')
  await learner.tap('开始做题')
  await sitBriefly(learner, 'B')
  await expect(on(learner, 'testReport')).toContainText(/答对1\/\d+.*我的排名\d+/)
  await backTo(learner, 'testDetails')
  await expect(learner.top).toContainText('得分：2')
  await backTo(learner, 'exam/index/index')
}

export async function readHistory(learner: Learner) {
  await openTab(learner, '题库')
  await innerTab(learner, '练习').tap()
  await learner.tap('做题记录')
  await expect(on(learner, 'testList').getByRole('article')).toHaveText([
    /模考大赛.*道题.*交卷：2027-02-28/,
    /错题练习.*2道题\s*正确率100%.*交卷：2027-02-27/,
    /章节练习.*道题.*交卷：2027-02-22/,
  ])
  await backTo(learner, 'exam/index/index')
}

/** Chooses these options for the first questions of a paper. */
async function answer(learner: Learner, options: (string | RegExp)[]) {
  for (const [at, name] of options.entries()) {
    await expect(on(learner, 'test/test')).toContainText(new RegExp(`${at + 1}/\\d+`))
    await learner.page.waitForTimeout(400) // a quicker tap counts as the second of a double tap
    await learner.top.getByRole('radio', { name }).tap()
  }
}

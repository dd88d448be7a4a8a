import { expect, type Learner } from '../support/learner'
import { backTo, openTab } from '../support/screen'

const figure = ({ top }: Learner, term: string) => top.locator(`dt:text-is("${term}") + dd`).filter({ visible: true })

/**
 * The learner's own report and that of the class count the same week: three answers on Monday, two on Saturday and one
 * on Sunday, of which four were right.
 */
export async function readWeeklyReports(learner: Learner) {
  await openTab(learner, '我的')
  await learner.tap('我的学习周报')
  await expect(figure(learner, '答题数')).toHaveText('6')
  await expect(figure(learner, '正确率')).toHaveText('67')
  await expectMinutes(learner)
  await backTo(learner, 'my/index/index')

  await openTab(learner, '学习')
  await learner.tap('跟学报告')
  await expect(figure(learner, '做题总数')).toHaveText('6道')
  await expect(figure(learner, '正确率')).toHaveText('67%')
  await expectMinutes(learner)
  await backTo(learner, 'course/index/index')
}

/** Lessons on Wednesday and Thursday, the class on Friday. */
async function expectMinutes({ top }: Learner) {
  const lessons = /2.22：0，2.23：0，2.24：[1-9]，2.25：[1-9]，2.26：0，2.27：0，2.28：0$/
  const classes = /2.22：0，2.23：0，2.24：0，2.25：0，2.26：[1-9]，2.27：0，2.28：0$/
  for (const name of [lessons, classes]) await expect(top.getByRole('img', { name })).toBeVisible()
}

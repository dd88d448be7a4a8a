import { expect, type Learner } from './learner'

export async function handIn(learner: Learner) {
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')
}

/** On the older page, by its answer card. */
export async function handInOlder(learner: Learner) {
  await learner.top.getByRole('button', { name: '答题卡' }).tap()
  await learner.top.getByRole('button', { name: '交卷结束考试' }).tap()
}

/** Answers no more than the first question of the exam that opens. */
export async function sitBriefly(learner: Learner, name = 'A') {
  await learner.top.getByRole('radio', { name }).first().tap()
  await expect(learner.top).toContainText(/2\/\d+/)
  await handIn(learner)
}

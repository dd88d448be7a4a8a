import { expect, type Learner } from './learner'

export async function handIn(learner: Learner) {
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')
}

/** Answers no more than the first question of the exam that opens. */
export async function sitBriefly(learner: Learner, name = 'A') {
  await learner.top.getByRole('radio', { name }).first().tap()
  await expect(learner.top).toContainText(/2\/\d+/)
  await handIn(learner)
}

import { expect, type Learner } from './learner'

/** Answers the first question of the exam that is open, and hands the paper in. */
export async function handIn(learner: Learner) {
  await expect(learner.top).toContainText(/\b1\/\d+/)
  await learner.top.getByRole('radio', { name: 'A' }).first().tap()
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')
}

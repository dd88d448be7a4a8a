import { expect, type Learner } from './learner'
import { on } from './screen'

/** Goes from the course to the page on which its lessons are ticked. */
export async function openChooser(learner: Learner) {
  await learner.open('/subView/course/main/detail/detail?courseId=7002')
  await on(learner, 'detail').getByLabel('下载').tap() // the play page has such a button too
  const allow = learner.see('允许')
  await expect(allow.or(learner.see('立即缓存'))).toBeVisible()
  if (await allow.isVisible()) await allow.tap()
}

export const tickBox = (learner: Learner, name: string) => learner.top.getByRole('checkbox', { name, exact: true })

export async function queueLessons(learner: Learner, ...names: string[]) {
  await openChooser(learner)
  for (const name of names) await tickBox(learner, name).tap()
  await learner.tap('立即缓存')
  await expect(learner.see('已添加')).toHaveCount(names.length)
}

/** Ends on the list of downloaded courses. */
export async function downloadLessons(learner: Learner, ...names: string[]) {
  await queueLessons(learner, ...names)
  await learner.tap('查看缓存')
  await expect(learner.see('100%')).toBeVisible({ timeout: 20_000 })
}

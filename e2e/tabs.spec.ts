import { expect, test } from './learner'

test('walks through the tabs, and back', async ({ learner }) => {
  await learner.open()
  for (const tab of ['题库', '学习中心', '发现', '我的', '首页']) {
    await learner.tap(tab)
    await expect(learner.page.getByRole('button', { name: tab })).toHaveAttribute('aria-current', 'page')
  }
})

import { expect, test } from '../support/learner'

test('a page survives a reload, and back leads out of it', async ({ learner }) => {
  const { page } = learner
  const isOnMyTab = () =>
    expect(page.getByRole('button', { name: '我的', exact: true })).toHaveAttribute('aria-current', 'page')
  await learner.open()
  await learner.tap('我的')
  await isOnMyTab()
  await learner.open('/sub/words/main/search_danci/search_danci?word=plan')
  await expect(learner.see('单词搜索')).toBeVisible()

  await page.reload()
  await expect(learner.see('单词搜索')).toBeVisible()
  await expect(page).toHaveURL(/word=plan$/)

  await page.goBack()
  await isOnMyTab()
})

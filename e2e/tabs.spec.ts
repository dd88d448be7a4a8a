import { expect, test } from './learner'

test('walks through the tabs, which survive a reload and can be pulled down', async ({ learner }) => {
  const { page } = learner
  const isOpen = (tab: string) =>
    expect(page.getByRole('button', { name: tab })).toHaveAttribute('aria-current', 'page')

  await learner.open()
  await isOpen('精选')
  const finger = await page.context().newCDPSession(page)
  for (const tab of ['题库', '学习', '发现', '我的', '精选']) {
    await learner.tap(tab)
    await isOpen(tab)

    for (const [type, y] of [['touchStart', 200], ['touchMove', 230], ['touchMove', 400], ['touchEnd']] as const)
      await finger.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 195, y }] : [] })
    await expect(learner.see('正在刷新')).toBeVisible()
    await expect(learner.see('正在刷新')).toBeHidden()

    await page.reload()
    await isOpen(tab)
  }
})

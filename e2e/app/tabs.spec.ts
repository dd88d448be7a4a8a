import { expect, test } from '../support/learner'

test('walks through the tabs, which can be pulled down and survive a reload', async ({ learner }) => {
  const { page } = learner
  const tab = (name: string) => page.getByRole('navigation').getByRole('button', { name })
  const isOpen = (name: string) => expect(tab(name)).toHaveAttribute('aria-current', 'page')

  await learner.open()
  await isOpen('精选')
  const finger = await page.context().newCDPSession(page)
  const pullDown = async () => {
    const refreshing = learner.see('正在刷新').waitFor({ timeout: 2000 }) // it doesn't last: look out for it first
    for (const [type, y] of [['touchStart', 200], ['touchMove', 230], ['touchMove', 400], ['touchEnd']] as const)
      await finger.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 195, y }] : [] })
    await refreshing
  }

  for (const name of ['题库', '学习', '精选', '发现', '我的']) {
    await tab(name).tap()
    await isOpen(name)
    await expect(pullDown).toPass() // while a page still fills, it can lose the finger
    await expect(learner.see('正在刷新')).toBeHidden()
  }

  await page.reload()
  await isOpen('我的')
})

import type { Page, Route } from '@playwright/test'
import { api } from '@/config/api'
import { fingerOn } from '../support/finger'
import { expect, test } from '../support/learner'

/** A refresh may be over before a test has looked, so the page itself looks out for the next one. */
async function nextRefresh(page: Page) {
  const seen = await page.evaluateHandle(() => {
    const seen = { hasBegun: false }
    const look = () => (seen.hasBegun ||= Boolean(document.querySelector('.top [aria-label="正在刷新"]')))
    new MutationObserver(look).observe(document.body, { childList: true, attributes: true, subtree: true })
    return seen
  })
  return () => seen.evaluate(({ hasBegun }) => hasBegun)
}

test('walks through the tabs, which can be pulled down and survive a reload', async ({ learner }) => {
  const { page } = learner
  const tab = (name: string) => page.getByRole('navigation').getByRole('button', { name })
  const isOpen = (name: string) => expect(tab(name)).toHaveAttribute('aria-current', 'page')

  await learner.open()
  await isOpen('精选')
  const finger = await fingerOn(page)

  for (const name of ['题库', '学习', '精选', '发现', '我的']) {
    await tab(name).tap()
    await isOpen(name)
    const hasBegun = await nextRefresh(page)
    await finger.press(195, 200)
    for (const y of [230, 400]) await finger.moveTo(195, y)
    await finger.lift()
    await expect.poll(hasBegun, { message: `${name} refreshes` }).toBe(true)
    await expect(learner.see('正在刷新')).toBeHidden()
  }

  await page.reload()
  await isOpen('我的')
})

test('a pull goes on when the rows come and replace what the finger touched', async ({ learner }) => {
  const { page, top } = learner
  const heldCall = new Promise<Route>((hold) => void page.route(`**/${api.NewExam.ERRLIST}`, hold, { times: 1 }))
  await learner.login()
  await learner.open('/subView/exam/main/errorList/errorList')
  const waiting = top.locator('[data-state=loading]')
  await waiting.tap({ trial: true })
  const { y } = (await waiting.boundingBox())!
  const finger = await fingerOn(page)
  const hasBegun = await nextRefresh(page)

  await finger.press(195, y + 20)
  await finger.moveTo(195, y + 50)
  await (await heldCall).fallback()
  await expect(top.locator('.kept-row')).toHaveCount(20)
  await finger.moveTo(195, y + 220)
  await finger.lift()

  await expect.poll(hasBegun).toBe(true)
})

test('the mock contests open at their top, however far the papers before them were scrolled', async ({ learner }) => {
  const { page, top } = learner
  await learner.login()
  await learner.open('/pages/main/exam/index/index')
  await expect(top.getByText('章节练习').first()).toBeVisible()
  const scroller = top.locator('.kit-page-scroller')
  await expect.poll(() => scroller.evaluate((page) => (page.scrollTop = 300))).toBe(300)
  await expect.poll(() => scroller.evaluate((page) => page.scrollTop)).toBe(300)
  await page.getByRole('tab', { name: '模考' }).tap()
  await expect.poll(() => scroller.evaluate((page) => page.scrollTop)).toBe(0)
})

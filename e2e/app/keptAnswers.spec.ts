/*
 * Checks that answers kept in the browser's storage fill a page at the next start, and that they
 * give way to fresh ones, to a logout and to another learner. `offer` gives home a recognizable
 * answer, `isKept` waits until it is in the storage, and a reload then begins from there. The
 * delays hold a fresh answer back long enough for the kept one to be seen.
 */
import type { Page } from '@playwright/test'
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'
import { logIn, logOut } from '../support/loggingIn'

/** The shortcuts of home are answered with this one. */
async function offer({ world }: Learner, title: string, delay = 0) {
  // Lifts the former offer first, so that one answer is in force at a time. Any other disturbance
  // is lifted with it.
  await world.calm()
  const model = [{ title, imgUrl: '', linkUrl: '', login: 'N' }]
  await world.disturb(api.NewHome.INDEX_BANNER, { answer: { model }, delay })
}

/**
 * Before anything is kept the value is missing; the empty text lets the poll go on instead of
 * failing on it.
 */
const isKept = (page: Page, text: string) =>
  expect.poll(() => page.evaluate(() => localStorage['value:ANSWERS'] ?? '')).toContain(text)

/** Notes every sight of it, also one that the next answer ends at once. */
function lookOut(text: string) {
  // The script may run before the document has a body. A sight is noted in the storage, where it
  // outlasts a reload and is shared by the tabs.
  const look = () => document.body?.textContent.includes(text) && (localStorage['seen'] = 'yes')
  new MutationObserver(look).observe(document, { childList: true, subtree: true, characterData: true })
}

test('home begins with its last answers, until the fresh ones take their place', async ({ learner }) => {
  const { page, world } = learner
  await learner.login()
  await offer(learner, '昨天的入口')
  await learner.open()
  await isKept(page, '昨天的入口')

  await offer(learner, '今天的入口', 4000)
  await page.reload()
  await expect(learner.see('昨天的入口')).toBeVisible()
  await expect(learner.see('今天的入口')).toBeHidden()
  await expect(learner.see('今天的入口')).toBeVisible()
  await expect(learner.see('昨天的入口')).toBeHidden()
  await isKept(page, '今天的入口')

  await world.calm()
  // All three calls fail now, so the texts expected below can come only from the kept answers.
  for (const path of [api.NewHome.INDEX_BANNER, api.NewHome.PRODUCT_HOME_FREE, api.NewComm.LOAD_CONTENT])
    await world.disturb(path, { status: 500 })
  await page.reload()
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  for (const text of ['今天的入口', '免费课程', '精研优享']) await expect(learner.see(text)).toBeVisible()
})

test('nobody meets the answers of the learner before, in any tab or when one comes late', async ({ learner }) => {
  test.slow()
  const { page } = learner
  await learner.takePhone({ oneTap: false })
  await learner.login()
  await offer(learner, '她的入口')
  await learner.open()
  await isKept(page, '她的入口')
  // Both tabs share one storage, so what the first has kept is shown in the second.
  const second = await learner.openTab()
  await expect(second.see('她的入口')).toBeVisible()

  // An answer to her is still on its way.
  await offer(learner, '她的晚入口', 8000)
  // The reload sends a request in her name that takes eight seconds, and she logs out in the other
  // tab before it is answered.
  await second.page.reload()
  await expect(second.see('她的入口')).toBeVisible()
  await logOut(learner)
  await expect(second.see('她的入口')).toBeHidden()
  // Such a script runs in every tab of the context, but only from its next load on, so the sights
  // of her own session are not noted.
  await page.context().addInitScript(lookOut, '她的')
  await offer(learner, '予安的入口', 2000)
  await logIn(learner, cast.free.phone)
  for (const tab of [second, learner]) {
    await tab.page.bringToFront()
    await tab.open()
    await expect(tab.see('予安的入口')).toBeVisible()
  }
  await isKept(page, '予安的入口')
  // The first value tells that nothing of hers was seen even for a moment, the second that nothing
  // of hers is left in the storage.
  expect(await page.evaluate(() => [localStorage['seen'], localStorage['value:ANSWERS'].includes('她的')])).toEqual([
    undefined,
    false,
  ])
})

test('a paper of the last start is not begun before its row is fresh', async ({ learner }) => {
  const { page, top, world } = learner
  await learner.login()
  await learner.open('/pages/main/exam/index/index')
  const papers = top.locator('section').filter({ hasText: '专项练习' }).getByRole('listitem')
  await expect(papers.first()).toBeVisible()
  // The kept answers contain the path of their call, so its presence shows that the list of papers
  // has been stored.
  await isKept(page, api.NewExam.PAPERLIST)

  await world.disturb(api.NewExam.PAPERLIST, { status: 500 })
  await page.reload()
  await papers.first().tap()
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  // The row is there from the last start, but a tap on it opens nothing while its fresh answer has
  // failed.
  await expect(top).toHaveAttribute('data-route', 'pages/main/exam/index/index')

  // The tap waits for the row, and then counts.
  await world.calm()
  await papers.first().tap()
  await expect(top).toHaveAttribute('data-route', 'subView/exam/main/paperDetails/paperDetails')
})

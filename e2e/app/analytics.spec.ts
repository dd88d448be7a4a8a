/*
 * Records the analytics calls that the page sends while a learner goes from home to their own tab,
 * into the settings and back. The request listener fills `events` from before the first page
 * opens; `visits` then turns them into short lines to compare with the expected ones. The same
 * walk runs for one exam of each generation.
 */
import { expect, test } from '../support/learner'

const home = 'pages/main/main/index/index'

for (const [edition, exam, generation] of [
  ['', '1:103:163:', 'newer'],
  ['KEV', '1:109:301:', 'older'],
] as const) {
  test(`the ${generation} tabs report each visit once, from its view to its leave`, async ({ learner, page }) => {
    const events: { et: string; pc: string; tmpid: string }[] = []
    page.on('request', (call) => call.url().includes('/e?anyId=') && events.push(call.postDataJSON().et[0]))
    // Ids become numbers by first appearance, so a view and its leave match only if they share an
    // id: ids b, b, c read 1, 1, 2.
    function visits() {
      const told = events.filter(({ pc, tmpid }) => tmpid && pc !== home)
      const ids = [...new Set(told.map(({ tmpid }) => tmpid))]
      return told.map(
        ({ tmpid, et, pc }) => `${ids.indexOf(tmpid) + 1} ${et} ${pc.endsWith('set') ? 'settings' : 'my'}`,
      )
    }

    await learner.takePhone({ edition })
    await learner.chooseExam(exam, generation)
    await learner.login()
    await learner.open()
    // Home's second view tells that the app has come to the front.
    await expect.poll(() => events.filter(({ et }) => et === 'PageView')).toHaveLength(2)
    await page.getByRole('navigation').getByText('我的').tap()
    if (generation === 'older') await learner.tap('稍后再说') // an invitation to the next contest
    await learner.tap('设置')
    await expect(page.locator('.top[data-route$="set/set"]')).toBeVisible()
    await learner.tap('返回')

    // The third visit has a view only, since the walk ends on that page.
    const expected = ['1 PageView my', '1 PageLive my', '2 PageView settings', '2 PageLive settings', '3 PageView my']
    await expect.poll(() => visits().toSorted()).toEqual(expected.toSorted())
  })
}

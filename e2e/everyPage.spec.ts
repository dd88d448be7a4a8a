/*
 * Walks through the pages of the app's page table, each with full data and with failing calls, and
 * also as a near-empty account when screenshots are wanted. The files in `visits` say how to reach
 * a page; `ownerOf` turns that into the kind of learner it needs, and walks with equal owners are
 * grouped so that they can share a running app. Each walk opens its page with `walkTo`, waits for
 * the calls to rest, and then runs the check for its state. Since tests must be known when the
 * file loads, visits are imported and grouped at the top level.
 */
import { readdirSync } from 'node:fs'
import { withQuery } from '@/config/link'
import { findPage, pages, type PageRow } from '@/config/pages'
import { expect, type Learner } from './support/learner'
import { isCall, test, type Owner, type RunningPhone } from './support/runningPhone'
import type { Visit } from './support/visit'

/** Where `npm run sheets` wants the screenshots. */
const shots = process.env['QUZO_SHOTS']

const rooms = readdirSync(new URL('visits', import.meta.url)).map((file) => import(`./visits/${file}`))
/**
 * The rooms are merged into one table by path; if two files named the same path, the later one
 * would win.
 */
const visits: Record<string, Visit> = Object.assign({}, ...(await Promise.all(rooms)).map((room) => room.default))

const roomOf = ({ view }: PageRow) => view.split('/')[0]!

async function walkTo({ learner, calls }: RunningPhone, row: PageRow, visit: Visit, state: State) {
  const { page } = learner
  // `before` prepares the account and may return query values, which override the fixed ones. It
  // runs ahead of the blocking below, so its own calls still succeed.
  const query = { ...visit.query, ...(await visit.before?.(learner)) }
  // Calls to the service are aborted, while other requests under the same address pass on.
  if (state === 'failed')
    await page.route('**/@w/**', (call) => (isCall(call.request()) ? call.abort() : call.fallback()))
  const path = withQuery(`/${row.path}`, query)
  // Goes through the app's own router, which needs an app that is already running.
  if (visit.fromInside) await page.evaluate((to) => window.$u.route.toRoute(to, 0), path)
  else await learner.open(path)

  await expect(learner.top).toBeVisible()
  // A visit marked `leadsOn` may end on another page, so its route is not compared.
  if (!visit.leadsOn && state === 'full') await expect(learner.top).toHaveAttribute('data-route', row.path)
  await calls.rest()
  if (state === 'full') {
    const covers = learner.top.getByText('正在加载', { exact: true }).or(page.locator('.messages.mask'))
    await expect(covers.filter({ visible: true }), 'no cover stays').toHaveCount(0)
  }
  // Taken before the text is checked, so a page with a fault still gets its picture. Encoding
  // keeps the path in one file name: pages/main becomes pages%2Fmain.
  if (shots) await page.screenshot({ path: `${shots}/${roomOf(row)}/${encodeURIComponent(row.path)} ${state}.png` })

  expect(await page.locator('body').innerText()).not.toMatch(/undefined|NaN|\[object Object]/)
  expect(calls.unanswered).toEqual([])
}

const controls = ['button', 'link', 'textbox', 'searchbox', 'checkbox', 'radio', 'switch', 'slider', 'tab'] as const

const checks = {
  async full({ top }: Learner) {
    await expect(top.getByText('再试一次')).toBeHidden()
    // One locator for all roles, matching controls whose accessible name is empty.
    const nameless = controls.map((role) => top.getByRole(role, { name: /^$/ })).reduce((all, each) => all.or(each))
    await expect(nameless, 'every control has a name').toHaveCount(0)
    // Content 400 wide in a box of 390 gives 10, which fails; 0 means that it fits.
    const overhang = () =>
      top
        .locator('.kit-page-scroller')
        .first()
        .evaluate((box) => box.scrollWidth - box.clientWidth)
    await expect.poll(overhang, { message: 'the page is no wider than the phone' }).toBeLessThanOrEqual(0)
  },

  async failed({ page }: Learner, row: PageRow) {
    // A tab page is not expected to be left by going back.
    if (row.tab) return
    const opened = page.locator(`.kit-page.top[data-route="${row.path}"]`)
    const leave = page.getByRole('dialog').getByRole('button', { name: /^确定|退出|离开|知道了/ })
    // Back may first close a message about the failure, or ask whether to leave.
    await expect(async () => {
      // One step per attempt: close a dialog if there is one, else go back. The short limits
      // inside leave time for further attempts within the 30 seconds.
      if (await leave.count()) await leave.last().tap({ timeout: 2000 })
      else if (await opened.count()) await page.evaluate(() => history.back())
      await expect(opened, 'back leads out').toHaveCount(0, { timeout: 2000 })
    }).toPass({ timeout: 30_000 })
  },

  /** As somebody who has done next to nothing sees it: only for looking at. */
  async empty() {},
}

type State = keyof typeof checks

const states: State[] = shots ? ['full', 'empty', 'failed'] : ['full', 'failed']

function ownerOf(row: PageRow, state: State): Owner {
  // A page without a visit gets an empty entry here, so that its own test reports it instead of
  // the whole file failing to load.
  const { phone, exam, as, before } = visits[row.path] ?? {}
  return {
    phone,
    exam,
    as: state === 'empty' && as !== 'guest' ? 'free' : as,
    alone: before && `${row.path}, ${state}`,
  }
}

test('every visit leads to a page', () => {
  expect(Object.keys(visits).filter((path) => !findPage(path))).toEqual([])
})

const walks = pages
  .filter((row) => !row.sideWindow)
  .flatMap((row) => states.map((state) => ({ row, state, owner: ownerOf(row, state) })))

const byOwner = new Map<string, typeof walks>()
for (const walk of walks) {
  // Objects would be compared by identity in the map, so their text serves as the key. Undefined
  // fields drop out of it, whereas `alone` names path and state and so keeps a walk with a
  // `before` in a group of its own.
  const owner = JSON.stringify(walk.owner)
  byOwner.set(owner, [...(byOwner.get(owner) ?? []), walk])
}

// What all workers can share comes last, so that they end together.
for (const walksOfOne of [...byOwner.values()].toSorted((some, more) => some.length - more.length)) {
  test.describe(() => {
    // One worker walks for the same owner, since each would have to start the app; unless there is enough for all.
    test.describe.configure({ mode: walksOfOne.length > 50 ? 'parallel' : 'default' })
    for (const { row, state, owner } of walksOfOne) {
      test(`${roomOf(row)}: ${row.path}, ${state}`, async ({ phoneOf }) => {
        const visit = visits[row.path]
        if (!visit) throw new Error(`The page needs its line in e2e/visits/${roomOf(row)}.ts`)
        const phone = await phoneOf(owner)
        await walkTo(phone, row, visit, state)
        await checks[state](phone.learner, row)
      })
    }
  })
}

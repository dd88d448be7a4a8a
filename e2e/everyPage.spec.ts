import type { Page, Request } from '@playwright/test'
import { pages, type PageRow } from '@/config/pages'
import { expect, test, type Learner } from './support/learner'
import type { Visit } from './support/visit'

/** Where `npm run sheets` wants the screenshots. */
const shots = process.env['QUZO_SHOTS']

/** Asks the services for nothing. */
const plainPage = 'pages/main/comm/text/text'

const roomOf = ({ view }: PageRow) => view.split('/')[0]!

const isCall = (request: Request) => ['xhr', 'fetch'].includes(request.resourceType()) && request.url().includes('/@w/')

/** Gives a wait that ends when the app has asked for nothing for a while, and the calls that nobody answers. */
function watchCalls(page: Page) {
  const open = new Set<Request>()
  const unanswered: string[] = []
  let lastHeard = 0
  const end = (request: Request) => open.delete(request) && (lastHeard = performance.now())
  page.on('request', (request) => (isCall(request) || request.resourceType() === 'script') && open.add(request))
  page.on('requestfinished', end).on('requestfailed', end)
  page.on('response', async (response) => {
    const text = isCall(response.request()) ? await response.text().catch(() => '') : ''
    if (text.includes('"NOT_BUILT"')) unanswered.push(response.url())
  })
  async function rest() {
    lastHeard = performance.now()
    const isQuiet = () => !open.size && performance.now() - lastHeard > 700
    await expect.poll(isQuiet, { message: 'the calls come to an end', intervals: [100] }).toBe(true)
  }
  return { rest, unanswered }
}

async function walkTo(learner: Learner, row: PageRow, visit: Visit, state: State) {
  const { page } = learner
  const { rest, unanswered } = watchCalls(page)
  if (visit.phone) await learner.takePhone(visit.phone)
  if (visit.exam) await learner.chooseExam(visit.exam)
  if (visit.as !== 'guest') await learner.login(state === 'empty' ? 'free' : visit.as)

  // Back needs a page to lead to.
  if (visit.before || state === 'failed') {
    await learner.open(row.path === plainPage ? '' : `/${plainPage}`)
    await expect(learner.top).toBeVisible()
  }
  const query = Object.entries({ ...visit.query, ...(await visit.before?.(learner)) })
  if (state === 'failed')
    await page.route('**/@w/**', (call) => (isCall(call.request()) ? call.abort() : call.fallback()))
  await learner.open(
    `/${row.path}${query.map(([key, value], at) => `${at ? '&' : '?'}${key}=${encodeURIComponent(value)}`).join('')}`,
  )

  await expect(learner.top).toBeVisible()
  if (!visit.leadsOn && state === 'full') await expect(learner.top).toHaveAttribute('data-route', row.path)
  await rest()
  if (state === 'full') {
    const covers = learner.top.getByText('正在加载', { exact: true }).or(page.locator('.messages.mask'))
    await expect(covers.filter({ visible: true }), 'no cover stays').toHaveCount(0)
  }
  if (shots) await page.screenshot({ path: `${shots}/${roomOf(row)}/${encodeURIComponent(row.path)} ${state}.png` })

  expect(await page.locator('body').innerText()).not.toMatch(/undefined|NaN|\[object Object]/)
  expect(unanswered).toEqual([])
}

const controls = ['button', 'link', 'textbox', 'searchbox', 'checkbox', 'radio', 'switch', 'slider', 'tab'] as const

const checks = {
  async full({ top }: Learner) {
    await expect(top.getByText('再试一次')).toBeHidden()
    const nameless = controls.map((role) => top.getByRole(role, { name: /^$/ })).reduce((all, each) => all.or(each))
    await expect(nameless, 'every control has a name').toHaveCount(0)
    const overhang = () =>
      top
        .locator('.kit-page-scroller')
        .first()
        .evaluate((box) => box.scrollWidth - box.clientWidth)
    await expect.poll(overhang, { message: 'the page is no wider than the phone' }).toBeLessThanOrEqual(0)
  },

  async failed({ page }: Learner, row: PageRow) {
    if (row.tab) return
    const opened = page.locator(`.kit-page.top[data-route="${row.path}"]`)
    const leave = page.getByRole('dialog').getByRole('button', { name: /^确定|退出|离开|知道了/ })
    // Back may first close a message about the failure, or ask whether to leave.
    await expect(async () => {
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

for (const row of pages.filter((each) => !each.sideWindow)) {
  for (const state of states) {
    test(`${roomOf(row)}: ${row.path}, ${state}`, async ({ learner }) => {
      const room = (await import(`./visits/${roomOf(row)}.ts`)) as { default: Record<string, Visit> }
      const visit = room.default[row.path]
      if (!visit) throw new Error(`The page needs its line in e2e/visits/${roomOf(row)}.ts`)
      await walkTo(learner, row, visit, state)
      await checks[state](learner, row)
    })
  }
}

import { test as base, type Page, type Request } from '@playwright/test'
import { expect, handOver, type Learner } from './learner'
import type { Visit } from './visit'

/** Asks the services for nothing. */
const plainPage = '/pages/main/comm/text/text'

export const isCall = (request: Request) =>
  ['xhr', 'fetch'].includes(request.resourceType()) && request.url().includes('/@w/')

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
    const isQuiet = () => !open.size && performance.now() - lastHeard > 400
    await expect.poll(isQuiet, { message: 'the calls come to an end', intervals: [50] }).toBe(true)
  }
  return { rest, unanswered }
}

/** Who visits pages with a phone, and which one. A visit that starts with something else is `alone` with it. */
export type Owner = Pick<Visit, 'phone' | 'exam' | 'as'> & { alone?: string }

export interface RunningPhone {
  learner: Learner
  faults: string[]
  calls: ReturnType<typeof watchCalls>
  owner: string
  /** What its storage held, and what lay over the app, before the first visit. */
  state: string
}

/** Runs in the page. */
const readState = () => JSON.stringify([{ ...localStorage }, document.querySelectorAll('.kit-layer').length])

async function startApp(page: Page, baseURL: string | undefined, hasTouch: boolean, owner: string) {
  const { learner, faults } = await handOver({ page, baseURL, hasTouch })
  const { phone, exam, as } = JSON.parse(owner) as Owner
  if (phone) await learner.takePhone(phone)
  if (exam) await learner.chooseExam(exam)
  if (as !== 'guest') await learner.login(as)
  const calls = watchCalls(page)
  await learner.open(plainPage)
  await expect(learner.top).toBeVisible()
  // What a start leaves on the phone last: the device's id.
  await page.waitForFunction(() => 'value:ACT_CID' in localStorage)
  await calls.rest()
  return { learner, faults, calls, owner, state: await page.evaluate(readState) }
}

/** Closes what the visit has opened. */
async function leavePages({ learner, calls }: RunningPhone) {
  const { page, world } = learner
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  await page.evaluate((path) => window.$u.route.toRoute(path, 3), plainPage)
  await expect(page.locator('.kit-page')).toHaveCount(1)
  await calls.rest()
  await world.reset()
}

/** The phone of this worker. A test that fails ends its worker, so the next one gets a new phone. */
let kept: RunningPhone | undefined

/** Starting the app takes longer than most visits, so it goes on running until one has left a trace on the phone. */
export const test = base.extend<{ phoneOf: (owner: Owner) => Promise<RunningPhone> }>({
  async phoneOf({ browser, baseURL, hasTouch }, use) {
    await use(async (wanted) => {
      const owner = JSON.stringify(wanted)
      if (kept?.owner === owner) return kept
      await kept?.learner.page.context().close()
      const context = await browser.newContext()
      return (kept = await startApp(await context.newPage(), baseURL, hasTouch, owner))
    })
    if (!kept) return
    await leavePages(kept)
    expect(kept.faults).toEqual([])
    if ((await kept.learner.page.evaluate(readState)) === kept.state) return
    await kept.learner.page.context().close()
    kept = undefined
  },
})

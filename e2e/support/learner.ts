import { randomUUID } from 'node:crypto'
import { test as base, expect, type Page } from '@playwright/test'
import type { DeviceProfile } from '@/kit/phone/device'
import type { CacheRecord } from '@/core/storage/userCache'
import type {} from '@/features/learning/beginnerGuide'
import { worldControl } from '../../service/server/control'
import { SMS_CODE } from '../../service/world/people/people'
import { keepAim, makeTapsPatient } from './patientTaps'
import { loggedIn, loggedInBanker, loggedInCamper, loggedInFree, loggedInMoved, preparingFor } from './phoneStorage'

const records = {
  enrolled: loggedIn,
  free: loggedInFree,
  banker: loggedInBanker,
  camper: loggedInCamper,
  moved: loggedInMoved,
}

/** Somebody with a phone of their own, in a world of their own. */
class Learner {
  readonly page: Page
  /** What happens behind the services: clock, failures, received calls. */
  readonly world: ReturnType<typeof worldControl>
  /** What lies in the phone's storage before the first start. */
  readonly #storage: Record<string, unknown> = { 'plain:welcometk': 1 }

  constructor(page: Page, world: Learner['world']) {
    this.page = page
    this.world = world
    void this.chooseExam('1:103:163:')
  }

  /** Starts the app, or goes on to another page of it as an outside link would. */
  async open(path = '') {
    // The web pages that the app frames have no storage.
    await this.page.addInitScript((storage) => {
      if (self !== top) return
      // Only once: what the app does with it, such as to store it elsewhere, lasts over a reload.
      for (const [key, record] of Object.entries(storage).filter(([key]) => !localStorage[`given ${key}`])) {
        localStorage[key] ??= JSON.stringify(record)
        localStorage[`given ${key}`] = true
      }
    }, this.#storage)
    await this.page.goto(`/?world=${this.world.name}#${path}`)
  }

  /** Goes on to a page or a web address as a link within the app would. */
  async openInside(target: string) {
    await this.page.evaluate((to) => window.$u.route.openAuto(to), target)
  }

  /** The same phone's app in one more tab. */
  async openTab(path = '') {
    const tab = new Learner(await this.page.context().newPage(), this.world)
    await tab.open(path)
    return tab
  }

  /** Leaves the app for a page that does nothing, so that the next `open` starts it anew. */
  async close() {
    await this.page.goto('/bridge.js')
  }

  /** The page on top. Those beneath it stay in the document. */
  get top() {
    return this.page.locator('.kit-page.top').last()
  }

  /** What the learner sees or hears by this text. A sheet that slides away no longer counts. */
  see(text: string | RegExp) {
    const { page } = this
    return page
      .getByText(text, { exact: true })
      .or(page.getByLabel(text, { exact: true }))
      .and(page.locator(':not([class*=-leave-active], [class*=-leave-active] *)'))
      .filter({ visible: true })
  }

  async tap(text: string | RegExp) {
    await this.see(text).tap()
  }

  /** Asks for a code on a login page, and types the one that comes. */
  async proveNumber(phone: string) {
    const field = (hint: string | RegExp) => this.page.getByPlaceholder(hint).filter({ visible: true })
    await field('请输入手机号码').fill(phone)
    await this.tap('获取验证码')
    await expect(this.see(/^\d+s后重发$/)).toBeVisible()
    await field(/验证码$/).fill(SMS_CODE)
  }

  // Call these before the app starts.

  /** Holds a phone of this kind. */
  async takePhone(profile: Partial<DeviceProfile>) {
    this.#storage['kit:device'] = profile
  }

  /** Has logged in before. */
  async login(as: keyof typeof records = 'enrolled') {
    this.#remember(records[as])
  }

  /** Prepares for this exam; everybody has chosen one until told otherwise. */
  async chooseExam(path: string, generation: 'newer' | 'older' = 'newer') {
    const { record, subject } = preparingFor(path, generation === 'older')
    this.#remember(record)
    this.#storage['value:subject'] = subject
  }

  /** Has come as far as this step of the beginner guide. */
  async reachGuideStep(step: number) {
    this.#remember({ BEGINNER_GUIDE: true, GUIDE_STEP: step })
  }

  /** On an iPhone the app asks for its terms first; everybody has accepted them until told otherwise. */
  async acceptNoTerms() {
    delete this.#storage['plain:welcometk']
  }

  /** Has just installed the app. */
  async chooseNoExam() {
    await this.acceptNoTerms()
    this.#remember({ EXAM_CLASS: null })
    delete this.#storage['value:subject']
  }

  #remember(record: Partial<CacheRecord>) {
    this.#storage['value:USER_CASH'] = { ...(this.#storage['value:USER_CASH'] as object), ...record }
  }
}

/** Runs in the page. */
function hide(covers: string) {
  const style = `<style>${covers} { display: none !important }`
  addEventListener('DOMContentLoaded', () => document.head.insertAdjacentHTML('beforeend', style))
}

/** Runs in the page, since a route of the test's own would switch off the browser's cache and slow down every request. */
function refuseGreetings() {
  const { fetch } = self
  const isGreeting = (body: unknown) => typeof body === 'string' && /\bseatId=(118[78]|100[04])\b/.test(body)
  self.fetch = async (address, call) => {
    if (isGreeting(call?.body)) throw new TypeError('This test wants no advertisement')
    return fetch(address, call)
  }
}

interface Phone {
  page: Page
  baseURL?: string
  hasTouch: boolean
  greetings?: boolean
}

/** Gives the learner who holds it, and the list of what goes wrong: thrown and reported errors, and strange addresses. */
export async function handOver({ page, baseURL, hasTouch, greetings = false }: Phone) {
  makeTapsPatient(page, hasTouch)
  const context = page.context()
  await context.addInitScript(keepAim)
  const faults: string[] = []
  page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
  page.on('console', (message) => {
    const { url } = message.location()
    // The page that `close` leaves for names no icon, so the browser looks for one.
    const isTestsDoing = /\/@w\/|favicon/.test(url) || message.text().includes('ERR_INTERNET_DISCONNECTED')
    if (message.type() === 'error' && !isTestsDoing) faults.push(`${message.text()} ${url}`)
  })
  context.on('request', (request) => {
    const { protocol, hostname } = new URL(request.url())
    if (protocol.startsWith('http') && !['localhost', '127.0.0.1'].includes(hostname)) faults.push(request.url())
  })
  await context.addInitScript(hide, greetings ? '#splash' : "#splash, .start-screen, .free:has([src*='/advertise/'])")
  if (!greetings) await context.addInitScript(refuseGreetings)
  return { learner: new Learner(page, worldControl(baseURL!, randomUUID())), faults }
}

/** A test fails when something goes wrong on the learner's phone, whatever else it looks at. */
export const test = base.extend<{ learner: Learner; greetings: boolean; isBare: boolean }>({
  /** Whether advertisements cover the app after a start, and home once a day. They would make every test wait. */
  greetings: [false, { option: true }],
  /** Whether the services speak as those of other makers do. */
  isBare: [false, { option: true }],

  async learner({ page, baseURL, hasTouch, greetings, isBare }, use) {
    const { learner, faults } = await handOver({ page, baseURL, hasTouch, greetings })
    if (isBare) await learner.world.beBare()
    await use(learner)
    await learner.world.reset()
    expect(faults).toEqual([])
  },
})

export { expect, type Learner }

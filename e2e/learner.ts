import { randomUUID } from 'node:crypto'
import { test as base, expect, type Page } from '@playwright/test'
import type { CacheRecord } from '@/core/userCache'
import type { DeviceProfile } from '@/kit/device'
import { worldControl } from '../service/control'
import { cast } from '../service/world/people'

/** Somebody with a phone of their own, in a world of their own. */
class Learner {
  readonly page: Page
  /** What happens behind the services: clock, failures, received calls. */
  readonly world: ReturnType<typeof worldControl>

  constructor(page: Page, server: string) {
    this.page = page
    this.world = worldControl(server, randomUUID())
  }

  /** Starts the app, or goes on to another page of it as an outside link would. */
  async open(path = '') {
    await this.page.goto(`/?world=${this.world.name}#${path}`)
  }

  /** What the learner sees or hears by this text. */
  see(text: string | RegExp) {
    const { page } = this
    return page
      .getByText(text, { exact: true })
      .or(page.getByLabel(text, { exact: true }))
      .filter({ visible: true })
  }

  async tap(text: string | RegExp) {
    await this.see(text).tap()
  }

  /** Holds a phone of this kind: call it before the app starts. */
  async takePhone(profile: Partial<DeviceProfile>) {
    await this.#keep('kit:device', profile)
  }

  /** Has logged in before: call it before the app starts. */
  async login() {
    const record: Partial<CacheRecord> = { USER_INFO: { token: cast.tokens.live, id: 1001, nickName: '林晚晴' } }
    await this.#keep('value:USER_CASH', record)
  }

  /** Lies in the phone's storage before the first start. The web pages that the app frames have none. */
  async #keep(key: string, value: object) {
    const item = { key, text: JSON.stringify(value) }
    await this.page.addInitScript(({ key, text }) => self === top && (localStorage[key] ??= text), item)
  }
}

/** A test fails when the page throws, reports an error or asks for an address outside this machine. */
export const test = base.extend<{ learner: Learner }>({
  async learner({ page, baseURL }, use) {
    const faults: string[] = []
    page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
    page.on('console', (message) => {
      const { url } = message.location()
      if (message.type() === 'error' && !url.includes('/@w/')) faults.push(`${message.text()} ${url}`)
    })
    page.context().on('request', (request) => {
      const { protocol, hostname } = new URL(request.url())
      if (protocol.startsWith('http') && !['localhost', '127.0.0.1'].includes(hostname)) faults.push(request.url())
    })
    // The splash would only make every test wait.
    await page.addInitScript(() =>
      addEventListener('DOMContentLoaded', () => document.getElementById('splash')?.remove()),
    )

    const learner = new Learner(page, baseURL!)
    await use(learner)
    await learner.world.reset()
    expect(faults).toEqual([])
  },
})

export { expect, type Learner }

import type { Locator, Page } from '@playwright/test'

/** Runs in the page. The throttle tells that it is free by letting an action through. */
async function untilAtRest() {
  if (!('$u' in self)) return
  const slides = [...document.querySelectorAll('.kit-page')].flatMap((page) => page.getAnimations())
  await Promise.allSettled(slides.map((slide) => slide.finished))
  const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))
  const probe = { passed: false }
  while (!probe.passed) {
    window.$u.throttle(() => (probe.passed = true), 0)
    await pause(probe.passed ? 0 : 20)
  }
}

/**
 * Runs in the page. The browser aims a tap's click anew after the finger has left, and an answer that comes in between
 * may have moved the control. Playwright looks only where the finger comes down, so the click is sent after it.
 */
export function keepAim() {
  addEventListener('click', ({ clientX: x, clientY: y }) => (self.lastTap = { x, y, time: performance.now() }), true)
  let aim: { touched: Element; x: number; y: number } | undefined
  const isUnderFinger = ({ touched, x, y }: NonNullable<typeof aim>) => {
    const { left, right, top, bottom } = touched.getBoundingClientRect()
    return x >= left && x <= right && y >= top && y <= bottom
  }
  function takeAim({ target, touches: [finger] }: TouchEvent) {
    aim = finger && { touched: target as Element, x: finger.clientX, y: finger.clientY }
    if (aim && !isUnderFinger(aim)) aim = undefined
  }
  function follow(click: MouseEvent) {
    const moved = aim && click.isTrusted && aim.touched.isConnected && !isUnderFinger(aim) && aim.touched
    aim = undefined
    if (!moved) return
    click.preventDefault()
    click.stopImmediatePropagation()
    moved.dispatchEvent(new MouseEvent('click', click))
  }
  addEventListener('touchstart', takeAim, { capture: true, passive: true })
  addEventListener('touchmove', () => (aim = undefined), { capture: true, passive: true })
  addEventListener('click', follow, true)
}

declare global {
  var lastTap: { x: number; y: number; time: number } | undefined
}

/** Runs in the page. Where the last tap fell, the app takes one that soon follows for its second half. */
async function untilMeant(control: Element) {
  const { lastTap } = self
  if (!lastTap) return
  const wait = 550 - (performance.now() - lastTap.time)
  const { left, top, width, height } = control.getBoundingClientRect()
  const [x, y] = [left + width / 2, top + height / 2]
  const isElsewhere = Math.hypot(x - lastTap.x, y - lastTap.y) > 40
  const staysThere = control.contains(document.elementFromPoint(x, y)) // else the tap scrolls it, perhaps to that place
  if (wait > 0 && !(isElsewhere && staysThere)) await new Promise((resolve) => setTimeout(resolve, wait))
}

let isPatient = false
const withMouse = new WeakSet<Page>()

/**
 * The app drops a tap that follows a navigation within half a second. A learner is seldom that quick, a test on an idle
 * machine often is; and within a frame it can't tell that the page still slides. So every `tap` waits for both, and until
 * it can't be the second half of the one before. A double tap is a `dblclick`. On a desktop, the mouse taps.
 */
export function makeTapsPatient(page: Page, hasTouch: boolean) {
  if (!hasTouch) withMouse.add(page)
  if (isPatient) return
  isPatient = true
  const locators = Object.getPrototypeOf(page.locator('html')) as { tap: Locator['tap'] }
  const { tap } = locators
  locators.tap = async function (this: Locator, options) {
    await this.waitFor({ timeout: options?.timeout })
    const isGone = () => {} // a page that reloads has a new throttle
    await this.page().evaluate(untilAtRest).catch(isGone)
    await this.evaluate(untilMeant, undefined, { timeout: 1000 }).catch(isGone)
    return withMouse.has(this.page()) ? this.click(options) : tap.call(this, options)
  }
}

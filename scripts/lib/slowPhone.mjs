// What the bench measures on: the built app on a phone with its processor slowed four times, 9 Mbit/s and 100 ms away
// from its services. Its learner is logged in and has chosen an exam.
import { randomUUID } from 'node:crypto'
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { chromium, devices } from '@playwright/test'
import { build } from './build.mjs'
import { withModules } from './load.mjs'
import { chromium as findChromium } from './machine.mjs'

export const { app, service } = build()
const { serve } = await import(pathToFileURL(resolve(service, 'server.js')))
const server = await serve({ app, port: 0 })

const storage = await withModules(['/e2e/support/phoneStorage.ts'], ({ loggedIn, preparingFor }) => {
  const { record, subject } = preparingFor('1:103:163:')
  return { 'value:USER_CASH': { ...loggedIn, ...record }, 'value:subject': subject }
})

export const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--disable-gpu', '--disable-quic'],
})

export const middle = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

export const thrice = async (measure) => middle([await measure(), await measure(), await measure()])

/** Lends `use` a new phone in a world of its own, with the app just starting at `path`. */
export async function withPhone(use, { path = '', serviceWorkers = 'block' } = {}) {
  const context = await browser.newContext({ ...devices['Pixel 7'], deviceScaleFactor: 1, serviceWorkers })
  const page = await context.newPage()
  await page.addInitScript((storage) => {
    if (self === top) for (const [key, value] of Object.entries(storage)) localStorage[key] ??= JSON.stringify(value)
  }, storage)
  const devtools = await context.newCDPSession(page)
  const speed = { latency: 100, downloadThroughput: 9e6 / 8, uploadThroughput: 9e6 / 8 }
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', { offline: false, ...speed })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  try {
    await page.goto(`http://localhost:${server.address().port}/?world=${randomUUID()}#${path}`, { waitUntil: 'commit' })
    return await use(page, devtools)
  } finally {
    await context.close()
  }
}

/**
 * Milliseconds until the top page shows something new for the selector `content`: since it was told to `open` a path,
 * since the `tap` on a selector, or else since the app was started.
 */
export const painted = (page, content, { open, tap, patience = 20_000 } = {}) =>
  page.evaluate(
    ({ content, open, tap, patience }) =>
      new Promise((resolve, reject) => {
        const find = (selector) => document.querySelector(`.kit-page.top ${selector}`)
        const [start, before] = open || tap ? [performance.now(), find(content)] : [0, null]
        if (open) location.hash = open
        if (tap) find(tap).click()
        const look = () =>
          find(content) && find(content) !== before
            ? setTimeout(() => resolve(performance.now() - start))
            : requestAnimationFrame(look)
        look()
        setTimeout(() => reject(new Error(`"${content}" did not show`)), patience)
      }),
    { content, open, tap, patience },
  )

/** Until the splash has gone and the shared controls, the last that a start loads, have come. */
export async function started(page) {
  await page.locator('#splash').waitFor({ state: 'detached' })
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('/assets/common-')),
  )
  await page.waitForTimeout(1000) // they are compiled
}

/** Milliseconds from home until a page that was never opened before shows its `content`. */
export const firstOpening = (path, content) =>
  thrice(() =>
    withPhone(async (page) => {
      await started(page)
      return painted(page, content, { open: path })
    }),
  )

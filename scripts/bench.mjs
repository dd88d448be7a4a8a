// Measures the built app on a phone: processor slowed four times, 9 Mbit/s, 100 ms away from its services.
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { build } from './lib/build.mjs'
import { chromium as findChromium, prepare } from './lib/machine.mjs'
import { startScript } from './lib/startScript.mjs'

prepare()
const { chromium, devices } = await import('@playwright/test')
const { withModules } = await import('./lib/load.mjs')
const { app, service } = build()
const { serve } = await import(pathToFileURL(resolve(service, 'server.js')))
const server = await serve({ app, port: 0, controls: true })
const address = `http://localhost:${server.address().port}`

const { home, built, longPaper, storage } = await withModules(
  ['/src/config/pages.ts', '/src/app/views.ts', '/service/world/bank/shiti.ts', '/e2e/phoneStorage.ts'],
  ({ pages }, { isBuilt }, { idOf }, { loggedIn, preparingFor }) => {
    const { record, subject } = preparingFor('1:103:163:')
    return {
      home: pages[0],
      built: pages.filter((page) => isBuilt(page) && !page.sideWindow),
      longPaper: idOf('计算题强化 200 题'),
      storage: { 'value:USER_CASH': { ...loggedIn, ...record }, 'value:subject': subject },
    }
  },
)
const inner = built.filter((page) => !page.tab)
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu', '--disable-quic'] })

async function thrice(measure) {
  return middle([await measure(), await measure(), await measure()])
}

const middle = (times) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]

async function newPhone(serviceWorkers = 'block') {
  const context = await browser.newContext({ ...devices['Pixel 7'], deviceScaleFactor: 1, serviceWorkers })
  const page = await context.newPage()
  await page.addInitScript((storage) => {
    if (self === top) for (const [key, value] of Object.entries(storage)) localStorage[key] ??= JSON.stringify(value)
  }, storage)
  const phone = await context.newCDPSession(page)
  const speed = { latency: 100, downloadThroughput: 9e6 / 8, uploadThroughput: 9e6 / 8 }
  await phone.send('Network.enable')
  await phone.send('Network.emulateNetworkConditions', { offline: false, ...speed })
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return { context, page, phone }
}

/** Milliseconds until the page of this path is painted: since the app was started, or since it is told to open it. */
const painted = (page, path, open = false) =>
  page.evaluate(
    ([path, open]) =>
      new Promise((resolve) => {
        const start = open ? performance.now() : 0
        const before = open && document.querySelector('.kit-page.top')
        if (open) location.hash = path
        const look = () => {
          const top = document.querySelector(`.kit-page.top[data-route="${path}"]:has(.kit-page-scroller > *)`)
          if (top && top !== before) setTimeout(() => resolve(performance.now() - start))
          else requestAnimationFrame(look)
        }
        look()
        setTimeout(resolve, 5000) // some pages give way to others at once
      }),
    [path, open],
  )

async function homePainted() {
  const { context, page } = await newPhone()
  await page.goto(address, { waitUntil: 'commit' })
  const time = await painted(page, home.path)
  await context.close()
  return time
}

async function offlineStart() {
  const { context, page } = await newPhone('allow')
  await page.goto(address)
  await page.evaluate(() => navigator.serviceWorker.ready)
  await context.setOffline(true)
  await page.reload({ waitUntil: 'commit' })
  const time = await painted(page, home.path)
  await context.close()
  return time
}

/** Milliseconds until another question is painted, since an option was tapped or the address was opened. */
const questionPainted = (page, address) =>
  page.evaluate(
    (address) =>
      new Promise((resolve) => {
        const shown = () => document.querySelector('.kit-page.top .question-block')
        const before = shown()
        const start = performance.now()
        if (address) location.hash = address
        else before.querySelector('.option-row').click()
        const look = () =>
          shown() && shown() !== before
            ? setTimeout(() => resolve(performance.now() - start))
            : requestAnimationFrame(look)
        look()
      }),
    address,
  )

/** Takes an exam of 200 questions in a world of its own, which forgets it. */
async function answerPaper() {
  await fetch(`${address}/@w/bench/@control/reset`, { method: 'POST', body: '{}' })
  const { context, page } = await newPhone()
  await page.goto(`${address}/?world=bench#/subView/exam/main/paperDetails/paperDetails?paperId=${longPaper}`)
  await page.getByText('考试模式').click()
  await page.locator('.question-block').waitFor()
  const times = []
  for (let answers = 0; answers < 12; answers++) {
    await page.waitForTimeout(500)
    times.push(await questionPainted(page))
  }
  const paper = await page.evaluate(() => location.hash)
  let openings = 0 // the same address again would open nothing
  const opened = await thrice(() => questionPainted(page, `${paper}&opening=${++openings}`))
  await context.close()
  return { opened, next: middle(times) }
}

/** Opens twenty pages on top of each other, then the same ones again. */
async function openPages() {
  const { context, page, phone } = await newPhone()
  await page.goto(address)
  await painted(page, home.path)

  const twenty = Array.from({ length: 20 }, (_, index) => inner[index % inner.length].path)
  const openAll = async () => {
    const times = []
    for (const path of twenty) times.push(await painted(page, path, true))
    return times.filter(Boolean)
  }
  const firstTimes = (await openAll()).slice(0, inner.length)
  await phone.send('HeapProfiler.collectGarbage')
  const { usedSize } = await phone.send('Runtime.getHeapUsage')
  const laterTimes = await openAll()
  await context.close()
  return { first: middle(firstTimes), again: middle(laterTimes), heap: usedSize / 2 ** 20 }
}

const start = built.includes(home) && (await thrice(homePainted))
const offline = built.includes(home) && (await thrice(offlineStart))
const { first, again, heap } = inner.length ? await openPages() : {}

const { opened, next } = await answerPaper()

const seconds = (time) => (time ? `${(time / 1000).toFixed(2)} s` : '–')
console.log()
for (const [what, value, aim] of [
  ['start script, compressed', `${startScript(app)} KB`, '120 KB'],
  ['home painted, beneath the splash', seconds(start), '1.00 s'],
  ['offline start', seconds(offline), '1.00 s'],
  ['frame of a page, first time', seconds(first), '0.30 s'],
  ['frame of a page, again', seconds(again), '0.12 s'],
  ['paper of 200 questions', seconds(opened), '1.00 s'],
  ['next question after an answer', seconds(next), '0.05 s'],
  ['heap with 20 open pages', heap ? `${heap.toFixed(1)} MB` : '–', '15 MB'],
])
  console.log(`${what.padEnd(34)}${value.padStart(9)}   aim ${aim}`)

await browser.close()
process.exit()

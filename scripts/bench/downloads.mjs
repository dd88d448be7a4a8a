import { once } from 'node:events'
import { createServer } from 'node:http'
import { Readable } from 'node:stream'
import { withPhone } from '../lib/slowPhone.mjs'

const MEGABYTE = 1024 * 1024
const SIZE = 200

const top = (page) => page.locator('.kit-page.top').last()

/** Queues one lesson and opens the page on which it then shows. */
async function queueLesson(page) {
  await top(page).getByText('第一章 启动与整合').first().waitFor()
  await page.getByLabel('下载', { exact: true }).tap()
  await page.getByText('允许', { exact: true }).tap()
  await page.getByRole('checkbox', { name: '关键路径法' }).tap()
  await page.getByText('立即缓存').tap()
  await page.getByText('已添加').waitFor()
  await page.evaluate(() => (location.hash = '/sub/download/main/offlineCourse/offlineCourse?courseId=7002'))
  return page.getByLabel('播放关键路径法')
}

const path = '/subView/course/main/detail/detail?courseId=7002'

async function largeFilm() {
  const server = createServer((_call, answer) => {
    answer.writeHead(200, { 'content-length': SIZE * MEGABYTE, 'access-control-allow-origin': '*' })
    Readable.from(Array(SIZE).fill(Buffer.alloc(MEGABYTE, 'film'))).pipe(answer)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return server
}

/** Megabytes of the script heap at its highest. */
async function heapWhileDownloading(page, devtools) {
  const server = await largeFilm()
  await page.evaluate((port) => {
    const { fetch } = window
    window.fetch = (address, ...more) => fetch(/\.mp4/.test(address) ? `http://127.0.0.1:${port}/` : address, ...more)
  }, server.address().port)
  const unlimited = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 }
  await devtools.send('Network.emulateNetworkConditions', unlimited)
  const done = await queueLesson(page)
  let highest = 0
  for (const until = Date.now() + 180_000; !(await done.isVisible()); await page.waitForTimeout(100)) {
    if (Date.now() > until) throw new Error('the download did not end')
    highest = Math.max(highest, (await devtools.send('Runtime.getHeapUsage')).usedSize)
  }
  server.close()
  const space = await top(page).locator('footer').innerText()
  if (!space.includes(`${SIZE}.00M`)) throw new Error(`another file has come: ${space}`)
  return highest / MEGABYTE
}

async function firstFrame(page) {
  const play = await queueLesson(page)
  await play.waitFor()
  await page.waitForFunction(() => navigator.serviceWorker.controller, null, { timeout: 120_000 })
  await page.context().setOffline(true)
  return play.evaluate(async (button) => {
    const start = performance.now()
    button.click()
    while (!(document.querySelector('video')?.readyState >= 2)) await new Promise(requestAnimationFrame)
    return performance.now() - start
  })
}

export default async () => [
  {
    what: `heap while ${SIZE} MB download`,
    value: await withPhone(heapWhileDownloading, { path }),
    aim: 40,
    unit: 'MB',
  },
  {
    what: 'tap to the first frame offline',
    value: await withPhone(firstFrame, { path, serviceWorkers: 'allow' }),
    aim: 500,
  },
]

import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { api } from '@/config/api'
import { downloadLessons, openChooser, tickBox } from '../support/downloading'
import { expect, test } from '../support/learner'
import { setHidden } from '../support/screen'

const course = '项目管理认证 系统精讲'
const myDownloads = '/sub/download/main/myDownload/myDownload'
const film = 'films/critical-path-540.mp4'
const original = readFileSync('service/media/critical-path-540.mp4')

/** Length and checksum of each film in the phone's file storage. */
const storedFilms = (page: Page) =>
  page.evaluate(async () => {
    async function entries(folder: FileSystemHandle) {
      const found: FileSystemHandle[] = []
      for await (const entry of (folder as FileSystemDirectoryHandle).values()) found.push(entry)
      return found
    }
    let folders: FileSystemHandle[] = [await navigator.storage.getDirectory()]
    for (let depth = 0; depth < 4; depth++) folders = (await Promise.all(folders.map(entries))).flat()
    const describe = async (folder: FileSystemHandle) => {
      const pieces = (await entries(folder)).sort((one, other) => Number(one.name) - Number(other.name))
      const file = new Blob(await Promise.all(pieces.map((piece) => (piece as FileSystemFileHandle).getFile())))
      const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', await file.arrayBuffer()))
      return { size: file.size, hash: btoa(String.fromCharCode(...hash)) }
    }
    return Promise.all(folders.map(describe)).catch(() => [])
  })

const whole = { size: original.length, hash: createHash('sha256').update(original).digest('base64') }

test.beforeEach(async ({ learner }) => {
  test.slow()
  await learner.login()
})

test('a download that is paused, cut off and restarted ends equal to the original', async ({ learner }) => {
  const { page } = learner
  const devtools = await page.context().newCDPSession(page)
  const line = (downloadThroughput: number, offline = false) =>
    devtools.send('Network.emulateNetworkConditions', { offline, latency: 0, downloadThroughput, uploadThroughput: -1 })
  const requests = async () => (await learner.world.received(film)).map(({ headers }) => headers['range'])
  const storedSize = async () => (await storedFilms(page))[0]?.size ?? 0
  const grows = async () => expect.poll(storedSize, { timeout: 20_000 }).toBeGreaterThan(await storedSize())

  await learner.takePhone({ network: '4g' })
  await openChooser(learner)
  await tickBox(learner, '关键路径法').tap()
  await learner.tap('查看缓存')
  await expect(learner.see('离线缓存')).toBeVisible()
  await page.goBack()
  await expect(tickBox(learner, '关键路径法')).toBeChecked()
  await learner.tap('立即缓存')
  await learner.world.disturb(api.Course.TX_SHIPIN_PLAYAUTH, { status: 500 })
  await learner.tap('确认')
  await expect(learner.see('视频已加入缓存队列')).toBeVisible()
  await learner.open('/sub/download/main/offlineCourse/offlineCourse?courseId=7002')
  await expect(learner.see('等待中')).toBeVisible()
  await devtools.send('Network.enable')
  await line(original.length / 40)
  await learner.world.calm()

  await grows()
  await learner.tap('暂停')
  await expect(learner.see('已暂停')).toBeVisible()
  await learner.tap('开始')
  await expect.poll(requests).toHaveLength(2)
  await grows()

  await page.context().setOffline(true)
  await expect(learner.see('等待中')).toBeVisible({ timeout: 40_000 })
  await page.context().setOffline(false)
  await line(original.length / 40)
  await expect.poll(requests, { timeout: 30_000 }).toHaveLength(3)
  await grows()

  await learner.close()
  await line(-1)
  await learner.open(myDownloads)
  await expect(learner.see('100%')).toBeVisible({ timeout: 20_000 })
  expect(await storedFilms(page)).toEqual([whole])
  expect(await requests()).toEqual([undefined, ...Array(3).fill(expect.stringMatching(/^bytes=[1-9]/))])
})

test.describe('in the train', () => {
  test.use({ serviceWorkers: 'allow' })

  test('a lesson plays with subtitles, resumes, and its seconds count once', async ({ learner }) => {
    const { page } = learner
    const position = () => learner.top.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
    const logs = () => learner.world.received(api.NewCourse.OFFLINE_VIDEOSAVE)
    await downloadLessons(learner, '关键路径法', '挣值分析')
    await page.waitForFunction(() => navigator.serviceWorker.controller)
    await learner.close()
    await page.context().setOffline(true)
    await learner.open()

    await page.getByRole('navigation').getByText('我的').tap()
    // The emulation cuts a newly started page off without telling it so.
    await page.context().setOffline(false)
    await page.context().setOffline(true)
    await learner.tap('我的缓存')
    await learner.tap(course)
    await learner.tap('播放关键路径法')
    await expect.poll(position).toBeGreaterThan(0)
    await learner.top.locator('video').evaluate((video: HTMLVideoElement) => (video.currentTime = 47))
    await expect(learner.top.locator('.caption')).toContainText(/\p{Script=Han}/u)
    await expect.poll(position, { timeout: 15_000 }).toBeGreaterThan(51)
    await page.goBack()

    await learner.tap('播放关键路径法')
    await expect(learner.top.getByText(/00:5\d\/01:40/)).toBeVisible()
    await expect.poll(position).toBeGreaterThan(50)
    await learner.top.locator('video').evaluate((video: HTMLVideoElement) => (video.currentTime = 99))
    await expect(learner.top.locator('main [aria-current]')).toContainText('挣值分析')
    await page.goBack()
    await expect(learner.see('播放挣值分析')).toBeVisible()

    await page.context().setOffline(false)
    const sentOf = async () =>
      (await logs())
        .flatMap(({ params }) => JSON.parse(String(params['log'])))
        .filter((row) => row.chapterId === 700215)
    await expect.poll(sentOf).toHaveLength(1)
    const { duration } = (await sentOf())[0]
    expect(duration).toBeGreaterThan(3)

    // A restart before the answer has come sends the log again.
    await page.reload()
    await expect(learner.see('播放挣值分析')).toBeVisible()
    const catalogue = page.waitForResponse((answer) => answer.url().includes(api.NewCourse.COURSE_CHAPTER_LIST_BYTYPE))
    await learner.open('/subView/course/main/detail/detail?courseId=7002')
    const studied = /"id":700215,[^{}]*?"userStudyDuration":(\d+)/.exec(await (await catalogue).text())
    expect(Number(studied?.[1])).toBe(duration)
  })
})

test('a downloaded course is listed while its exam is chosen', async ({ learner }) => {
  await downloadLessons(learner, '关键路径法')
  await learner.open('/pages/quzo/main/chooseExam/chooseExam')
  await learner.tap('ACP')
  await expect(learner.see('当前没有缓存的课程')).toBeVisible()
})

test('a vanished file can be fetched again, and a deleted course frees its space a day later', async ({ learner }) => {
  const { page } = learner
  await downloadLessons(learner, '关键路径法')
  const loseFiles = () =>
    page.evaluate(async () => (await navigator.storage.getDirectory()).removeEntry('_doc', { recursive: true }))
  await loseFiles()
  await learner.tap(course)
  await expect(learner.see('缓存失败！')).toBeVisible()
  await learner.tap('重试')
  await expect(learner.see('播放关键路径法')).toBeVisible({ timeout: 20_000 })
  await page.goBack()
  await expect(learner.see('100%')).toBeVisible()

  await loseFiles()
  await learner.open('/sub/download/main/downloadNow/downloadNow')
  await expect(learner.see('缓存失败')).toBeVisible()
  await learner.tap('重新缓存')
  await expect(learner.see('暂无课程')).toBeVisible({ timeout: 20_000 })
  await page.goBack()
  await expect(learner.see('100%')).toBeVisible()

  await learner.top.getByText('编辑').tap()
  await learner.tap('全选')
  await learner.tap('取消')
  await learner.top.getByText('编辑').tap()
  await expect(learner.top.getByRole('checkbox', { name: '全选' })).not.toBeChecked()
  await learner.tap('全选')
  for (const hidden of [true, false]) await page.evaluate(setHidden, hidden)
  await learner.tap('删除')
  await learner.tap('确认')
  await expect(learner.see('当前没有缓存的课程')).toBeVisible()
  expect(await storedFilms(page)).toEqual([whole])

  await page.clock.setFixedTime(Date.now() + 25 * 3600_000)
  await page.reload()
  await expect.poll(() => storedFilms(page), { timeout: 20_000 }).toEqual([])
})

test('two tabs fetch a film once and make one row', async ({ learner }) => {
  await learner.world.disturb(film, { delay: 4000 })
  await openChooser(learner)
  await tickBox(learner, '关键路径法').tap()
  const other = await learner.page.context().newPage()
  await other.goto(learner.page.url())
  await other.getByRole('checkbox', { name: '关键路径法' }).tap()
  await Promise.all([learner.tap('立即缓存'), other.getByText('立即缓存').tap()])

  await expect(learner.see('已添加')).toBeVisible()
  await learner.open(myDownloads)
  await expect(learner.see(/已缓存：1\/1个视频/)).toBeVisible({ timeout: 20_000 })
  expect(await learner.world.received(film)).toHaveLength(1)
})

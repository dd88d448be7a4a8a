import { caller } from '@service/server/testCalls'
import { chapterOf, videosOf } from '@service/world/courses/courses'
import { videoProgress } from '@service/world/courses/watching'
import { learners } from '@service/world/people/people'
import { World } from '@service/world/world'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { removeFile } from '@/kit/data/files'
import { useWireTable } from '@/kit/network/wire'
import { mountPage } from '@/kit/pages/mountPage'
import { fakeVideo } from '@/kit/video/fakeVideo'
import * as vod from '@/kit/video/vod'
import { config } from '@/config'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import OfflinePlay from '@/features/downloads/pages/OfflinePlay.vue'
import OlderOfflinePlay from '@/features/downloads/pages/OlderOfflinePlay.vue'
import { watchLogs } from '@/features/player/logs/sending'
import CoursePlay from './CoursePlay.vue'
import OlderCoursePlay from './OlderCoursePlay.vue'

const tables = import.meta.glob<{ default: object }>(['/service/calls/**/*.ts', '!/**/*.test.ts'], { eager: true })

let isServedByNewer = true
vi.mock(import('@/core/edition/generations'), async (load) => ({
  ...(await load()),
  isServedByNewer: () => isServedByNewer,
}))
vi.mock(import('@/kit/pages/browserHistory'), async (load) => ({ ...(await load()), writeEntry: async () => {} }))

const FILM = 'https://films.example/one.mp4'
const me = 1001
/** Lessons that nobody has watched. */
const [LESSON, REPLAY, PARTNER] = [700210, 700101, 700303]
const { appCode } = config.appInfo

interface Player {
  page: Component
  path: string
  lesson?: number
  isOlderExam?: boolean
  isDownloaded?: boolean
  edition?: string
  speed?: number
}

const [newer, older] = ['/subView/course/main/play/play', '/sub/course/main/play/play']
const [newerOffline, olderOffline] = [
  '/subView/course/main/offlineInfo/offlineInfo',
  '/sub/download/main/offlineInfo/offlineInfo',
]

const players: Record<string, Player> = {
  Tencent: { page: CoursePlay, path: newer },
  'Tencent with a replay': { page: CoursePlay, path: newer, lesson: REPLAY },
  'Tencent offline': { page: OfflinePlay, path: newerOffline, isDownloaded: true },
  'Tencent on the older page': { page: OlderCoursePlay, path: `${older}tx`, isOlderExam: true },
  Aliyun: { page: CoursePlay, path: newer, isOlderExam: true },
  'Aliyun on the older page': { page: OlderCoursePlay, path: older, isOlderExam: true },
  'Aliyun offline on the older page': {
    page: OlderOfflinePlay,
    path: olderOffline,
    isDownloaded: true,
    isOlderExam: true,
    speed: 2,
  },
  Polyv: { page: CoursePlay, path: newer, lesson: PARTNER, speed: 2 },
  'the plain view': { page: OlderCoursePlay, path: older, isOlderExam: true, edition: 'BRAMEL', speed: 1.5 },
}

let films: ({ element: HTMLVideoElement } & ReturnType<typeof fakeVideo>)[] = []
let length = 0
let leave = () => {}

const create = document.createElement.bind(document)
document.createElement = ((name: string) => {
  const element = create(name)
  if (element instanceof HTMLVideoElement) films.push({ element, ...fakeVideo(element, length) })
  return element
}) as typeof document.createElement

beforeEach(async () => {
  vi.useFakeTimers({
    toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'],
    now: new Date(2026, 4, 12, 10),
  })
  setActivePinia(createPinia())
  useWireTable({ base: 'http://localhost/@w', hosts: ['films.example'] })
  userCache.setUserInfo({ id: me, token: 'mine' })
  vi.spyOn(vod, 'findMedia').mockResolvedValue([{ definition: 'SD', url: FILM }])
  await sqlHelper.initDB()
})

afterEach(async () => {
  leave()
  config.appInfo.appCode = appCode
  vi.restoreAllMocks()
  vi.useRealTimers()
  await sqlHelper.closeComDB()
  await removeFile(sqlHelper.getDbPath())
})

/** A learner with this player before a lesson, in a world of their own. */
async function prepare({
  page,
  path,
  lesson = LESSON,
  isOlderExam = false,
  isDownloaded = false,
  edition = appCode,
  speed = 3,
}: Player) {
  isServedByNewer = !isOlderExam
  config.appInfo.appCode = edition
  const world = new World('test')
  const learner = learners(world).byId(me)!
  const chapter = chapterOf(world, lesson)!
  const video = videosOf(world, lesson)[0]!
  const { courseId } = chapter
  length = video.seconds

  const call = caller(world, learner, ...Object.values(tables).map((table) => table.default))
  let isOffline = isDownloaded
  vi.spyOn(request, 'post').mockImplementation((async (to: typeof api.Course.SHIPIN_LIST, params: never) =>
    isOffline ? { resultCode: 'fails', resultMsg: '' } : call(to, params ?? {})) as never)

  if (isDownloaded) {
    const leaf = { id: lesson, name: chapter.title, hasChild: false, videoId: video.id, resId: video.id }
    await sqlHelper.saveDownCourse({ courseId, userId: me, name: '', chapterJson: JSON.stringify([leaf]) })
    const file = { vid: `v${lesson}`, downStatus: 'finish', savePath: FILM, duration: length }
    await sqlHelper.saveDownVideo({ ...file, userId: me, courseId, chapterId: lesson, videoId: String(video.id) })
  }

  async function open() {
    leave()
    films = []
    const query = new URLSearchParams({ courseId: String(courseId), courseItemId: String(lesson) })
    if (lesson === REPLAY) query.set('videoId', String(video.id))
    if (isDownloaded) query.set('videoType', 'TXY')
    const { wrapper, tell } = mountPage(page, `${path}?${query}`)
    leave = () => (tell('unload'), wrapper.unmount(), (leave = () => {}))
    if (edition !== appCode) {
      await vi.waitFor(() => wrapper.get('.speed').trigger('click'))
      const speeds = wrapper.findAll('li button')
      await speeds.find((button) => button.text() === `${speed}x`)!.trigger('click')
      await films[0]!.element.play()
    }
    const film = await vi.waitFor(
      () => films.find(({ element }) => !element.paused) ?? Promise.reject(new Error('no film')),
    )
    film.element.playbackRate = speed
    return film
  }

  async function isFinished() {
    leave()
    isOffline = false
    await vi.advanceTimersByTimeAsync(1000)
    await watchLogs.uploadLookRecords()
    return videoProgress(world, learner, video).isFinished
  }

  return { open, isFinished, speed }
}

it.each(Object.entries(players))('with %s, who watches at the highest speed finishes a lesson', async (_, player) => {
  const atOnce = await prepare(player)
  const film = await atOnce.open()
  await film.run(length / atOnce.speed)
  expect(await atOnce.isFinished()).toBe(true)

  const inParts = await prepare(player)
  const first = await inParts.open()
  await first.run(length / 2 / inParts.speed)
  first.element.pause()
  await first.run(20)
  const second = await inParts.open()
  await second.run((length * 0.44) / inParts.speed)
  expect(await inParts.isFinished()).toBe(true)
})

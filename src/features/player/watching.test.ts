import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, nextTick, reactive, ref, type Component } from 'vue'
import { useWireTable } from '@/kit/network/wire'
import { mountPage } from '@/kit/pages/mountPage'
import { layers } from '@/kit/ui/layers'
import { fakeVideo } from '@/kit/video/fakeVideo'
import { openFloating } from '@/kit/video/floating'
import * as vod from '@/kit/video/vod'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import BusPolyvVideo from './BusPolyvVideo.vue'
import BusTxVideo from './BusTxVideo.vue'
import BusVideo from './BusVideo.vue'
import { watchLogs } from './logs/sending'
import { useOfflinePlayRecordStore } from './logs/waiting'
import type { PolyvPlayer, TxPlayer } from './players'

let isServedByNewer = true
vi.mock(import('@/core/edition/generations'), async (load) => ({
  ...(await load()),
  isServedByNewer: () => isServedByNewer,
}))

type Fields = Record<string, unknown>

let accepted: Fields[]
let isDown: boolean
let leave = () => {}

const logIn = (id: number) => userCache.setUserInfo({ id, token: `of ${id}` })
const queue = () => useOfflinePlayRecordStore().videoStreaming
const secondsOf = (recordId: number) =>
  accepted.reduce((sum, log) => sum + (log['recordId'] === recordId ? Number(log['duration']) : 0), 0)

function place(component: Component, given: Fields = {}, path?: string) {
  const handle = ref<TxPlayer & PolyvPlayer>()
  const props = reactive({ courseId: 5, courseItemId: 51, ...given })
  const { wrapper } = mountPage({ render: () => h(component, { ...props, ref: handle }) }, path)
  leave = () => (wrapper.unmount(), (leave = () => {}))
  const { element } = wrapper.get('video')
  const player = handle.value!
  const load = (recordId: number, offline = false) =>
    component === BusPolyvVideo
      ? player.loadVideo({ vid: 'v', recordId, recordDetailId: 1 })
      : player.loadUrl('v', 'auth', '', true, recordId, 1, '', 9, {}, offline)
  return { player, props, element, load, ...fakeVideo(element) }
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  setActivePinia(createPinia())
  useWireTable({ base: 'http://localhost/@w', hosts: ['films.example'] })
  logIn(7)
  accepted = []
  isDown = false
  isServedByNewer = true
  vi.spyOn(vod, 'findMedia').mockResolvedValue([{ definition: 'SD', url: 'https://films.example/one.mp4' }])
  vi.spyOn(request, 'post').mockImplementation((async (path: string, fields: Fields) => {
    if (!isDown) accepted.push({ path, by: userCache.getUserInfo()?.id, ...fields })
    return { resultCode: isDown ? 'fails' : 'SUCCESS' }
  }) as never)
})

afterEach(() => {
  leave()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

describe.each<[string, Component]>([
  ['Tencent', BusTxVideo],
  ['Aliyun', BusVideo],
  ['Polyv', BusPolyvVideo],
])('the %s player', (_name, component) => {
  it('logs the seconds that were played, at any speed and across a seek and a pause, each for its own lesson', async () => {
    const { player, element, load, run } = place(component)
    load(1)
    element.playbackRate = 3
    await run(14)
    element.currentTime = 5
    await run(3)
    player.pause()
    await run(30)
    await element.play()
    await run(4)
    load(2)
    await run(6)
    leave()
    await flushPromises()
    expect([secondsOf(1), secondsOf(2)]).toEqual([21, 6])
    expect(accepted.findLast((log) => log['recordId'] === 1)).toMatchObject({ watchPoint: 26, viewPoint: 30 })
    expect([vi.getTimerCount(), element.isConnected, element.paused]).toEqual([0, false, true])
  })

  it('takes the place of the floating window, which would lie over its controls', () => {
    const { load } = place(component)
    const lesson = {
      title: '',
      courseId: 5,
      chapterId: 51,
      recordId: 1,
      recordDetailId: 1,
      isTxLive: false,
      videoId: 9,
    }
    openFloating({ lesson, source: {}, position: 5, speed: 1 })
    expect(layers).toHaveLength(1)
    load(2)
    expect(layers).toEqual([])
  })

  it('counts neither a sleep nor a clock that is put right', async () => {
    const { load, run } = place(component)
    load(1)
    await run(6)
    vi.setSystemTime(Date.now() + 3 * 3_600_000)
    await run(7)
    vi.setSystemTime(Date.now() - 3 * 3_600_000)
    await run(8)
    leave()
    await flushPromises()
    expect(secondsOf(1)).toBe(21)
    const times = accepted.flatMap(({ endTime }) => (endTime ? Number(endTime) : []))
    expect(times).toEqual(times.toSorted((one, other) => one - other))
  })

  it('makes up for a service that was down, in the order of watching', async () => {
    const { load, run } = place(component)
    load(1)
    isDown = true
    await run(25)
    isDown = false
    await run(6)
    expect(accepted.map((log) => Math.round(Number(log['watchPoint']) / 10))).toEqual([3, 1, 2])
    leave()
    await flushPromises()
    expect([secondsOf(1), queue()]).toEqual([31, []])
  })

  it('keeps what a learner watched for that learner, over a change of account and a reload', async () => {
    const { load, run } = place(component)
    load(1)
    await run(4)
    logIn(8)
    await run(10)
    dispatchEvent(new Event('pagehide'))
    await useOfflinePlayRecordStore().pushVideoStreaming()
    expect(accepted).toEqual([])

    logIn(7)
    await useOfflinePlayRecordStore().pushVideoStreaming()
    expect(secondsOf(1)).toBe(14)
    expect(accepted.every((log) => log['by'] === 7 && !('uid' in log))).toBe(true)
  })
})

it('logs on the newer page whichever services have the exam, and leaves the older ones to their own page', async () => {
  isServedByNewer = false
  for (const path of ['/subView/course/main/play/play', '/sub/course/main/play/play']) {
    const { load, run } = place(BusVideo, {}, path)
    load(1)
    await run(12)
    leave()
  }
  expect(secondsOf(1)).toBe(12)
})

it('logs nothing of a trial lesson', async () => {
  const { load, run } = place(BusTxVideo, { isAudition: true })
  load(1)
  await run(25)
  expect([accepted, queue()]).toEqual([[], []])
})

it('books offline seconds on the lesson that played, and tries no more uploads once one has failed', async () => {
  const kept = vi.spyOn(sqlHelper, 'insertLookRecord').mockResolvedValue(true)
  vi.spyOn(sqlHelper, 'getLookRecordById').mockResolvedValue([{ uid: 7, duration: 10 }] as never)
  const { props, load, run } = place(BusVideo)
  isDown = true
  load(0, true)
  await run(14)
  isDown = false
  props.courseItemId = 52
  await nextTick()
  load(0, true)
  await run(13)
  expect(accepted).toEqual([])
  const points = [7, 8, 7].map((learner) => (logIn(learner), useOfflinePlayRecordStore().pointOf('v')))
  expect(points).toEqual([13, 0, 13])

  dispatchEvent(new Event('pagehide'))
  const logs = [...kept.mock.calls.map(([row]) => row!), ...useOfflinePlayRecordStore().lastLooks]
  const rows = logs.map(({ chapterId, duration, viewpoint }) => [chapterId, duration, viewpoint].join(' '))
  expect(rows).toEqual(['51 10 10,', '51 4 10,', '52 10 10,', '52 3 10,'])
})

it('loses no offline seconds on a phone that has no room for them, and sends them once', async () => {
  vi.spyOn(sqlHelper, 'insertLookRecord').mockResolvedValue(false)
  vi.spyOn(sqlHelper, 'getLookRecordById').mockResolvedValue([])
  vi.spyOn(sqlHelper, 'deleteSentLookRecords').mockResolvedValue(true)
  const { load, run } = place(BusVideo)
  isDown = true
  load(0, true)
  await run(14)
  leave()
  await flushPromises()
  logIn(8)
  isDown = false
  await watchLogs.uploadLookRecords()
  expect(accepted).toEqual([])

  logIn(7)
  await watchLogs.uploadLookRecords()
  await watchLogs.uploadLookRecords()
  expect(accepted).toHaveLength(1)
  expect(JSON.parse(String(accepted[0]!['log']))).toMatchObject([{ duration: 10 }, { duration: 4 }])
})

it('logs a stretch that is watched again up to the same second', async () => {
  const { player, element, load, run } = place(BusTxVideo)
  load(1)
  await run(10)
  element.currentTime = 2
  await run(8)
  player.pause()
  await run(1)
  expect(secondsOf(1)).toBe(18)
})

it('keeps a log that has no answer when the app ends, as it was sent', async () => {
  const post = vi.mocked(request.post).mockReturnValueOnce(new Promise(() => {}))
  void watchLogs.logResourcesRefresh({ recordId: 1, recordDetailId: 1, duration: 10, watchPoint: 10, viewPoint: 10 })
  vi.advanceTimersByTime(5000)
  dispatchEvent(new Event('pagehide'))
  await useOfflinePlayRecordStore().pushVideoStreaming()
  expect(post.mock.calls[1]).toEqual(post.mock.calls[0])
})

it('sends each waiting log once, however many ask at the same time', async () => {
  const log = { recordId: 1, recordDetailId: 1, duration: 10, watchPoint: 10, viewPoint: 10 }
  isDown = true
  await watchLogs.logResourcesRefresh(log)
  await watchLogs.logResourcesRefresh(log, true)
  isDown = false
  vi.spyOn(sqlHelper, 'getLookRecordById')
    .mockResolvedValue([])
    .mockResolvedValueOnce([{ uid: 7, duration: 5 }] as never)
  const forgotten = vi.spyOn(sqlHelper, 'deleteSentLookRecords').mockResolvedValue(true)

  watchLogs.uploadWaiting()
  watchLogs.uploadWaiting()
  await flushPromises()
  const { VIDEOLOG_ADD, ZHIBO_LOG_CLICKADD, OFFLINE_VIDEOSAVE } = api.NewCourse
  expect(accepted.map(({ path }) => path)).toEqual([VIDEOLOG_ADD, OFFLINE_VIDEOSAVE, ZHIBO_LOG_CLICKADD])
  expect(forgotten).toHaveBeenCalledOnce()
})

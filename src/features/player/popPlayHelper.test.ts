/*
 * Plays the floating window by hand and checks which watch logs go out and which page opens on
 * closing. One registration serves the whole run, and a spy on the log call collects the spans.
 * Played seconds and position are moved separately, since durations come from the first and watch
 * points from the second.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { layers } from '@/kit/ui/layers'
import { openFloating } from '@/kit/video/floating'
import { addPlayed } from '@/kit/video/playedTime'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { route } from '@/core/navigation/route'
import { useUserStore } from '@/core/stores/user'
import { watchLogs } from './logs/sending'
import { logFloating, popPlayHelper } from './popPlayHelper'

vi.mock(import('@/core/edition/generations'), async (load) => ({
  ...(await load()),
  isServedByNewer: vi.fn(() => true),
}))

// The store must be active first, as registering at once reads the user's id to watch it.
setActivePinia(createPinia())
popPlayHelper.registerListen()

const logged = vi.spyOn(watchLogs, 'logResourcesRefresh')
const spans = () => logged.mock.calls.map(([log]) => `${log.recordId}: ${log.duration} s to ${log.watchPoint}`)

/** Lets the window play from the fifth to the thirteenth second, and gives what closes it. */
function float(recordId: number, isTxLive = false) {
  const lesson = { title: '', courseId: 5, chapterId: 51, recordId, recordDetailId: 1, isTxLive, videoId: 9 }
  openFloating({ lesson, source: {}, position: 5, speed: 1 })
  const window = layers.at(-1)!.props as Record<'onStatus' | 'onSecond' | 'onLeave', (what: unknown) => void>
  window.onStatus('start')
  // The played second is added before the position is told: at 10 the clock has 5 s to hand out,
  // and the 3 s up to 13 wait for the next write.
  for (let second = 6; second <= 13; second++) {
    addPlayed(1)
    window.onSecond(second)
  }
  return () => window.onLeave('close')
}

beforeEach(() => {
  vi.useFakeTimers()
  logged.mockReset().mockResolvedValue()
})
afterEach(() => void vi.useRealTimers())

it('logs up to the closing, and nothing of the time until the next window', async () => {
  vi.spyOn(route, 'toUrl').mockReturnValue()
  float(1)()
  addPlayed(60)
  // A new start counts afresh, which drops the 60 s played in between.
  float(2)
  // Another user id ends the window; the watcher runs only after a tick.
  useUserStore().setUserInfo({ id: 8 })
  await nextTick()
  expect(spans()).toEqual(['1: 5 s to 10', '1: 3 s to 13', '2: 5 s to 10', '2: 3 s to 13'])
  expect(layers).toEqual([])
})

it('tells how far it has come when a page is about to go on with the lesson, and no second twice', async () => {
  const close = float(1)
  // Writes the 3 s since 10 without stopping the clock, so closing finds nothing left to send.
  await logFloating()
  close()
  expect(spans()).toEqual(['1: 5 s to 10', '1: 3 s to 13'])
})

it.each([
  [true, false, '/subView/course/main/play/play', {}],
  [true, true, '/subView/course/main/play/play', { videoId: 9 }],
  [false, false, '/sub/course/main/play/playtx', { videoId: 9 }],
] as const)('brings the play page back (newer services: %s, replay: %s)', (isNewer, isReplay, page, more) => {
  vi.mocked(isServedByNewer).mockReturnValue(isNewer)
  const opened = vi.spyOn(route, 'toUrl').mockReturnValue()
  float(1, isReplay)()
  expect(opened).toHaveBeenLastCalledWith(link(page, { courseId: 5, courseItemId: 51, point: 13, ...more }))
})

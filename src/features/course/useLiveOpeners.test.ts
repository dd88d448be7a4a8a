import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { studyTypes } from '@/config/kinds'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { useLiveOpeners, type LiveOptions } from './useLiveOpeners'

vi.mock('@/kit/pages/page', async (load) => ({ ...(await load<object>()), usePage: () => ({ isOnTop: () => true }) }))

const live = { courseId: 1, chapterId: 2 }
const lesson = (chapterId: number) => ({ courseId: 8, chapterId })
let happened: string[]

beforeEach(() => {
  happened = []
  vi.spyOn(route, 'openAuto').mockImplementation((target) => void happened.push(target.replace(/.*\/(?=\w+\/?\?)/, '')))
  vi.spyOn(layer, 'info').mockImplementation((text) => void happened.push(String(text)))
})
afterEach(() => vi.useRealTimers())

function openers(model: object | null, options: LiveOptions = {}) {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model })
  const playback: LiveOptions['playback'] = ({ resId }) => happened.push(`playback ${resId}`)
  return usedInPage(() =>
    useLiveOpeners({ playback, ...options }, (_, choices) => happened.push(choices.map(({ name }) => name).join())),
  ).used
}

it.each([
  [{ videoIds: '11,12', luboList: [lesson(9)], playbackId: '7' }, 'play?courseId=1&courseItemId=2&videoId=11'],
  [{ luboList: [lesson(9)], playbackId: '7' }, 'play?courseId=8&courseItemId=9&videoId='],
  [{ luboList: [lesson(9), lesson(10)] }, '录播1,录播2'],
  [{ luboList: [], playbackId: '7' }, 'playback 7'],
  [{ playbackId: '7,8,9' }, '回放1,回放2,回放3'],
  [{ luboList: [] }, '暂无数据'],
  [null, '暂无数据'],
])('a finished class with %j leads to %s', async (info, outcome) => {
  await openers(info).openLive({ ...live, zhiboStatus: 'Completed' })
  expect(happened).toEqual([outcome])
})

it('can keep quiet about an empty list of lessons', async () => {
  await openers({ luboList: [] }, { quiet: true }).openLiveReplay(live)
  expect(happened).toEqual([])
})

it.each([
  [{ type: studyTypes.liveClass, luboResponse: { videoIds: '11,12' } }, 'play?courseId=8&courseItemId=2&videoId=11'],
  [{ type: studyTypes.liveClass }, '暂无回放数据'],
  [{ type: studyTypes.liveClass, zhiboStatus: 'Living', zhiboPlatform: 'Tencent' }, 'class/?courseId=8&chapterId=2'],
  [{ type: studyTypes.playback }, 'playback 7'],
  [{ type: studyTypes.lesson }, 'play?courseId=8&courseItemId=9&videoId='],
  [{ type: studyTypes.replay }, 'play?courseId=8&courseItemId=9&videoId=7'],
  [{ type: 5 }, '暂无数据'],
])('the last study %j goes on with %s', async (last, outcome) => {
  await openers({ ...lesson(9), resId: 7, zhiboStatus: 'Completed', ...last }).continueLive(live)
  expect(happened).toEqual([outcome])
})

it('enters a class once for two quick taps, and again though the clock was set back', () => {
  vi.useFakeTimers()
  const { enterLive } = openers(null)
  const counts = [0, 1999, 1].map((pause) => {
    vi.advanceTimersByTime(pause)
    vi.setSystemTime(Date.now() - 120_000)
    enterLive({ ...live, zhiboPlatform: 'Tencent' })
    return happened.length
  })
  expect(counts).toEqual([1, 1, 2])
})

import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import { usedInPage } from '@/kit/pages/mountPage'
import { tools } from '@/kit/phone/tools'
import * as dialogs from '@/kit/ui/dialogs'
import * as network from '@/core/requests/network'
import { refusalOf, type Item, type Lesson, type LessonHandle, type Refusal } from './lesson'
import { usePlayback } from './usePlayback'

const item = (id: number): Item => ({ id, resourceId: id * 10, chapterTitle: '' })
const lessonOf = ({ resourceId }: Item): Lesson => ({ engine: 'Ali', vid: 'v', videoId: resourceId, point: 30 })

function open(loadPlayInfo: (item: Item) => Promise<Lesson | Refusal> = async (asked) => lessonOf(asked)) {
  const loaded: number[][] = []
  const player = {
    load: async ({ videoId, point }: Lesson) => void loaded.push([videoId, point]),
    getCurrentPosition: () => 44,
    showPicture: vi.fn(),
    stop() {},
  }
  const page = { loadingText: '', loadPlayInfo, onLesson() {}, pausesWhenHidden: () => false, reload() {} }
  const { used } = usedInPage(() => usePlayback({ ...page, player: shallowRef(player as unknown as LessonHandle) }))
  return { ...used, player, loaded }
}

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})
afterEach(() => vi.restoreAllMocks())

it('plays the item chosen last, whichever answer comes last', async () => {
  const answers: (() => void)[] = []
  const { play, loaded, current } = open((asked) => new Promise((done) => answers.push(() => done(lessonOf(asked)))))
  const plays = [play(item(1)), play(item(2))]
  await flushPromises()
  for (const answer of answers.toReversed()) answer()
  await Promise.all(plays)
  expect([loaded, current.value?.id]).toEqual([[[20, 30]], 2])
})

it("starts at a given second, else where the same film is, else at the service's", async () => {
  const { play, loaded } = open()
  await play(item(1), 12)
  await play(item(1))
  await play(item(2))
  expect(loaded.map(([, point]) => point)).toEqual([12, 44, 30])
})

it('asks once before it uses mobile data', async () => {
  vi.spyOn(network, 'connectionKind').mockResolvedValue('move')
  const ask = vi.spyOn(dialogs, 'showModal').mockResolvedValue({ confirm: true } as dialogs.ModalAnswer)
  ask.mockResolvedValueOnce({ confirm: false } as dialogs.ModalAnswer)
  const { play, loaded } = open()
  for (const id of [1, 2, 3]) await play(item(id))
  expect([loaded.map(([videoId]) => videoId), ask.mock.calls.length]).toEqual([[20, 30], 2])
})

it('stays with the picture when sound in the background is refused', async () => {
  vi.spyOn(tools, 'requestForegroundServicePermissions').mockResolvedValue({ detail: 0 })
  const { play, changeToVideoOrAudio, player, loaded } = open()
  await play(item(1))
  await changeToVideoOrAudio(false)
  expect(player.showPicture).toHaveBeenCalled()
  expect(loaded).toHaveLength(1)
})

it('knows what the service refuses from what got no answer', async () => {
  const codes: Record<number, string> = { 2: 'fails', 3: 'E1234' }
  const { play, isRefused } = open(async (asked) =>
    codes[asked.id] ? refusalOf({ resultCode: codes[asked.id]!, resultMsg: '' }) : lessonOf(asked),
  )
  for (const id of [1, 2, 3]) await play(item(id))
  expect([1, 2, 3].map((id) => isRefused(item(id)))).toEqual([false, false, true])
})

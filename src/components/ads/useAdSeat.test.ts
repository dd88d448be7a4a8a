import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { request } from '@/core/requests/request'
import { useAdSeat } from './useAdSeat'

test('an exam that is chosen right after an empty load gets its advertisement', async () => {
  setActivePinia(createPinia())
  const model = { tmplType: 'Loop', content: [{ imgUrl: 'banner' }] }
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model })
  const envId = ref('')
  const { items, load } = useAdSeat({ seatId: '1186', envId, isKept: true })

  void load()
  envId.value = '1:103:163:'
  await load()

  expect(items.value).toEqual(model.content)
})

test('a kept advertisement of a class goes when the class is over, also while no answer comes', async () => {
  setActivePinia(createPinia())
  vi.useFakeTimers({ now: new Date(2026, 11, 28, 9) })
  const [live, papers] = [{ imgUrl: 'live', endTime: '2026-12-28 21:30:59' }, { imgUrl: 'papers' }]
  const answer = { resultCode: 'SUCCESS', resultMsg: '', model: { tmplType: 'Loop', content: [live, papers] } }
  const post = vi.spyOn(request, 'post').mockResolvedValue(answer)
  const seat = { seatId: '1186', envId: '1:103:163:', isKept: true }
  const { items, load } = useAdSeat(seat)
  await load()
  expect(items.value).toEqual([live, papers])

  vi.setSystemTime(new Date(2026, 11, 29, 9))
  const nextStart = useAdSeat(seat)
  nextStart.recall()
  expect(nextStart.items.value).toEqual([papers])
  post.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  await load()
  expect(items.value).toEqual([papers])
  vi.useRealTimers()
})

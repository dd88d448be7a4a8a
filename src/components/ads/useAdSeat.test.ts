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
  const { items, load } = useAdSeat({ seatId: '1186', envId })

  void load()
  envId.value = '1:103:163:'
  await load()

  expect(items.value).toEqual(model.content)
})

import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useMarkingDetails } from './useMarkingDetails'

it('stays at the chosen answer when it loads anew', async () => {
  setActivePinia(createPinia())
  const shitiDTOList = ['', 'Process', 'Passed'].map((remarkState) => ({ remarkState, imgUrl: '' }))
  vi.spyOn(request, 'post').mockImplementation(
    async () => ({ resultCode: 'SUCCESS', resultMsg: '', model: { shitiDTOList: [...shitiDTOList] } }) as never,
  )
  const { used } = usedInPage(useMarkingDetails, 'correctInfo?testLogId=7')
  await flushPromises()
  used.index.value = 2
  await used.load()
  await flushPromises()
  expect(used.index.value).toBe(2)
})

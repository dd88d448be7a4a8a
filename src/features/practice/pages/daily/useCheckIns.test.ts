import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { time } from '@/core/formats/time'
import { request } from '@/core/requests/request'
import { useCheckIns } from './useCheckIns'

it('goes back to the day whose figures are there when those of another fail', async () => {
  setActivePinia(createPinia())
  const post = vi.spyOn(request, 'post')
  post.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { clockShitiNum: 10 } })
  const { date, figures } = usedInPage(useCheckIns).used
  await flushPromises()

  post.mockResolvedValue({ resultCode: 'fails', resultMsg: '网络出错了', model: null })
  date.value = '2025-02-28'
  await flushPromises()
  expect([date.value, figures.value[1]!.value]).toEqual([time.getToday(), 10])
})

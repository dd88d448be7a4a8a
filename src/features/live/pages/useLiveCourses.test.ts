import { createPinia, setActivePinia } from 'pinia'
import { expect, onTestFinished, test, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useLiveCourses } from './useLiveCourses'

test.each([
  [0, 1],
  [1, 0],
])("of today's classes, a lost network leaves after %i days %i", async (days, count) => {
  setActivePinia(createPinia())
  const post = vi.spyOn(request, 'post')
  const live = { skuId: 1, today: true, startTime: '2025-01-31 20:00' }
  post.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: [live] as never })
  const { used } = usedInPage(useLiveCourses)
  await used.load()
  expect(used.today.value).toHaveLength(1)

  post.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  vi.setSystemTime(Date.now() + days * DAY)
  onTestFinished(() => void vi.useRealTimers())
  await used.load()
  expect(used.today.value).toHaveLength(count)
})

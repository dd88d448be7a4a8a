import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { contestPhases } from '@/config/kinds'
import { request } from '@/core/requests/request'
import { useContestDetails } from './useContestDetails'

it("doesn't take a booking back at the second half of a double tap", async () => {
  setActivePinia(createPinia())
  let reserved = false
  const now = vi.spyOn(performance, 'now').mockReturnValue(10_000)
  vi.spyOn(request, 'post').mockImplementation(async (path, params) => {
    if (path === api.NewMock.ACTLIST_YUYUE) reserved = (params as { reserved: string }).reserved === 'Y'
    const schedule = { reserved, actStatus: contestPhases.ahead, courses: [] }
    const model = path === api.NewMock.ACTLIST_DETAIL ? schedule : { mockId: 7, paperList: [] }
    return { resultCode: 'SUCCESS', resultMsg: '', model }
  })
  const { used: contest } = usedInPage(useContestDetails)
  await contest.load()

  await contest.toggleBooking()
  await contest.toggleBooking()
  expect(contest.booking.value).toBe('取消预约')

  now.mockReturnValue(11_000)
  await contest.toggleBooking()
  expect(contest.booking.value).toBe('立即预约')
})

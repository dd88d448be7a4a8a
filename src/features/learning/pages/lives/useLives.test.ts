import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import type { TodayLive } from '../../calls'
import { useLives } from './useLives'

beforeEach(() => setActivePinia(createPinia()))

test.each([
  ['fails', 0, 1],
  ['fails', 1, 0],
  ['E1234', 0, 0],
])("of today's classes that were known, an answer with %s after %i days leaves %i", async (resultCode, days, count) => {
  const live: Partial<TodayLive> = { courseId: 7001, liveTime: '20:00-21:30' }
  let answer = { resultCode: 'SUCCESS', resultMsg: '', model: [live] as unknown }
  vi.spyOn(request, 'post').mockImplementation(
    async (path) => (path === api.NewCourse.SCHEDULE_LIVE_TODAY ? answer : { ...answer, model: [] }) as never,
  )
  const { used } = usedInPage(() => useLives(() => {}))
  await used.load()
  expect(used.todayLives.value).toHaveLength(1)
  vi.setSystemTime(Date.now() + days * DAY)
  onTestFinished(() => void vi.useRealTimers())
  answer = { resultCode, resultMsg: '稍后再试', model: null }
  await used.load()
  expect(used.todayLives.value).toHaveLength(count)
})

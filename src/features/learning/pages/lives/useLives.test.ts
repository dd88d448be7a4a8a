import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import type { TodayLive } from '../../calls'
import { useLives } from './useLives'

beforeEach(() => setActivePinia(createPinia()))

test("today's classes go when the service refuses them", async () => {
  const live: Partial<TodayLive> = { courseId: 7001, liveTime: '20:00-21:30' }
  let answer = { resultCode: 'SUCCESS', resultMsg: '', model: [live] as unknown }
  vi.spyOn(request, 'post').mockImplementation(
    async (path) => (path === api.NewCourse.SCHEDULE_LIVE_TODAY ? answer : { ...answer, model: [] }) as never,
  )
  const { used } = usedInPage(useLives)
  await used.load()
  expect(used.todayLives.value).toHaveLength(1)
  answer = { resultCode: 'BUSY', resultMsg: '稍后再试', model: null }
  await used.load()
  expect(used.todayLives.value).toHaveLength(0)
})

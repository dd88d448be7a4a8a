import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { usePlan } from './usePlan'

/** Each case has its own, since the phone keeps the answers of the last. */
let learnerId = 0

test.each([
  ['SUCCESS', [], 'empty'],
  ['SUCCESS', [{ name: '公开课', time: '20:00-21:30', courseId: 1 }], undefined],
  ['fails', null, 'failed'],
])('a day without tasks whose live classes are %s %j is %s', async (resultCode, lives, state) => {
  setActivePinia(createPinia())
  userCache.setUserInfo({ id: ++learnerId, token: 'valid' })
  vi.spyOn(request, 'post').mockImplementation(async (path) =>
    path === api.NewCourse.SCHEDULE_COURSE_LIVE
      ? { resultCode, resultMsg: '', model: lives }
      : { resultCode: 'SUCCESS', resultMsg: '', model: [] },
  )
  const { used } = usedInPage(usePlan, 'pages/main/main/course/index/index')
  used.load()
  await flushPromises()
  expect(used.state.value).toBe(state)
})

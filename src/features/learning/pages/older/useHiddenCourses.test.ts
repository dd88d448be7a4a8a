import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useHiddenCourses } from './useHiddenCourses'

it('finds the courses of a guest who has logged in from here', async () => {
  const isLoggedIn = vi.spyOn(userCache, 'isLoginSync').mockReturnValue(false)
  const model = [{ id: 7005, name: '', top: 'N' }]
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model })
  const { used, turn } = usedInPage(useHiddenCourses)
  await flushPromises()
  expect(used.state.value).toBe('empty')

  turn(false)
  isLoggedIn.mockReturnValue(true)
  turn(true)
  await flushPromises()
  expect([used.state.value, used.courseList.value]).toEqual([undefined, model])
})

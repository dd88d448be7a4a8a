import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { sqlHelper } from '@/core/database/sqlHelper'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useCourseDownload } from './useCourseDownload'

vi.mock('@/kit/pages/page', async (load) => ({ ...(await load<object>()), usePage: () => ({ isOnTop: () => true }) }))

it.each([
  ['has room', true, true, ['page']],
  ['is full', true, false, ['page']],
  ['nobody is logged in on', false, true, ['login']],
])('on a phone that %s, a download opens %4$s', async (_, isLogin, isSaved, outcome) => {
  setActivePinia(createPinia())
  const happened: string[] = []
  vi.spyOn(route, 'openAuto').mockImplementation(() => void happened.push('page'))
  vi.spyOn(userCache, 'isLoginSync').mockImplementation((prompt) => {
    if (prompt && !isLogin) happened.push('login')
    return isLogin
  })
  vi.spyOn(sqlHelper, 'saveDownCourse').mockResolvedValue(isSaved)
  vi.spyOn(sqlHelper, 'getDownCourse').mockResolvedValue({})
  vi.spyOn(request, 'model').mockResolvedValue(null)

  const { setCourse, loadExpiry, downLoad } = usedInPage(() => useCourseDownload(7, { query: { courseId: 7 } })).used
  setCourse({ name: '系统精讲', tree: [{ id: 1 }] })
  await loadExpiry()
  await downLoad()
  expect(happened).toEqual(outcome)
})

it.each([
  ['lasts', [{ courseId: 7, expireTime: '2099-01-01 00:00:00' }], true],
  ['has ended', [{ courseId: 7, expireTime: '2020-01-01 00:00:00' }], false],
  ['was never had', [], false],
  ['could not be asked for', null, false],
])('a download whose right %s is offered: %#', async (_, rights, expected) => {
  setActivePinia(createPinia())
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  vi.spyOn(request, 'model').mockResolvedValue(rights)
  const { loadExpiry, isValid } = usedInPage(() => useCourseDownload(7)).used
  await loadExpiry()
  expect(isValid.value).toBe(expected)
})

import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { sqlHelper } from '@/core/database/sqlHelper'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { CourseExpiry } from './calls'
import { useCourseDownload } from './useCourseDownload'

vi.mock('@/kit/pages/page', async (load) => ({ ...(await load<object>()), usePage: () => ({ isOnTop: () => true }) }))

it.each([
  ['has room', true, true, {}, ['page']],
  ['is full and lacks the course', true, false, {}, ['暂时无法缓存，请检查网络和手机存储空间']],
  ['is full and has the course from before', true, false, { chapterJson: '[{"id":1}]' }, ['page']],
  ['nobody is logged in on', false, true, {}, ['login']],
  ['belongs to who may only try the course', true, true, {}, ['您还没有购买该课程，暂不支持下载'], []],
  ['met a trial, for a course bought elsewhere since', true, true, {}, ['page'], [], [{ courseId: 7, expireTime: '' }]],
])(
  'on a phone that %s, the chapters open or the learner hears why not',
  async (_, isLogin, isSaved, stored, outcome, rights: CourseExpiry[] | null = null, since: typeof rights = rights) => {
    setActivePinia(createPinia())
    const happened: string[] = []
    vi.spyOn(layer, 'info').mockImplementation((text) => void happened.push(String(text)))
    vi.spyOn(route, 'openAuto').mockImplementation(() => void happened.push('page'))
    vi.spyOn(userCache, 'isLoginSync').mockImplementation((prompt) => {
      if (prompt && !isLogin) happened.push('login')
      return isLogin
    })
    vi.spyOn(sqlHelper, 'saveDownCourse').mockResolvedValue(isSaved)
    vi.spyOn(sqlHelper, 'getDownCourse').mockResolvedValue(stored)
    vi.spyOn(request, 'model').mockResolvedValue(since).mockResolvedValueOnce(rights)

    const { setCourse, loadExpiry, downLoad } = usedInPage(() => useCourseDownload(7, { query: { courseId: 7 } })).used
    setCourse({ name: '系统精讲', tree: [{ id: 1 }] })
    await loadExpiry()
    await downLoad()
    expect(happened).toEqual(outcome)
  },
)

it.each([
  ['lasts', [{ courseId: 7, expireTime: '2099-01-01 00:00:00' }], true],
  ['has ended', [{ courseId: 7, expireTime: '2020-01-01 00:00:00' }], false],
  ['was never had', [], false],
  ['could not be asked for', null, true],
])('a download whose right %s is offered: %#', async (_, rights, expected) => {
  setActivePinia(createPinia())
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  vi.spyOn(request, 'model').mockResolvedValue(rights)
  const { loadExpiry, isOffered } = usedInPage(() => useCourseDownload(7)).used
  await loadExpiry()
  expect(isOffered.value).toBe(expected)
})

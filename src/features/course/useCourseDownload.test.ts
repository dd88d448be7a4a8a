import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { sqlHelper } from '@/core/database/sqlHelper'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useCourseDownload } from './useCourseDownload'

vi.mock('@/kit/pages/page', async (load) => ({ ...(await load<object>()), usePage: () => ({ isOnTop: () => true }) }))

it.each([
  ['has room', true, true, {}, ['page']],
  ['is full and lacks the course', true, false, {}, ['暂时无法缓存，请检查网络和手机存储空间']],
  ['is full and has the course from before', true, false, { chapterJson: '[{"id":1}]' }, ['page']],
  ['nobody is logged in on', false, true, {}, ['login']],
])(
  'on a phone that %s, the chapters open or the learner hears why not',
  async (_, isLogin, isSaved, stored, outcome) => {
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

    const { setCourse, downLoad } = usedInPage(() => useCourseDownload(7, { query: { courseId: 7 } })).used
    setCourse({ name: '系统精讲', tree: [{ id: 1 }] })
    await downLoad()
    expect(happened).toEqual(outcome)
  },
)

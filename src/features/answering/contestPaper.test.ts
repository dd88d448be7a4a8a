import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { startContestPaper } from './contestPaper'

const post = vi.spyOn(request, 'post')
const openAuto = vi.spyOn(route, 'openAuto').mockReturnValue()
const back = vi.spyOn(route, 'back').mockReturnValue(undefined)
vi.spyOn(layer, 'info').mockReturnValue()

const [before, after] = [{ id: 1 }, { id: 2 }]
const open = vi.hoisted(() => ({ pages: [{}] }))
vi.mock('@/kit/pages/stack', async (load) => ({ ...(await load<object>()), getCurrentPages: () => open.pages }))

const paper = { actId: 3, paperId: 12, subjectPath: '1:103:163:' }

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  open.pages = [before]
})
afterEach(() => void vi.useRealTimers())

it('puts the next paper of a contest in the place of the one handed in', async () => {
  post.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: 88 })
  await startContestPaper(paper, 1)
  expect(post).toHaveBeenCalledExactlyOnceWith(api.NewMock.STARTEXAM, paper)
  expect(openAuto).toHaveBeenCalledExactlyOnceWith('/subView/exam/main/test/test?paperLogId=88&active=true&actId=3', {
    gtype: 1,
  })
})

it.each([
  ['goes back from a page', before, 1],
  ['leaves the learner alone who has moved on from a page', after, 0],
])('%s whose paper cannot start', async (_, page, times) => {
  post.mockResolvedValue({ resultCode: 'NOT_START', resultMsg: '考试未开始' })
  await startContestPaper(paper, 1, true)
  open.pages = [page]
  vi.advanceTimersByTime(1000)
  expect(back).toHaveBeenCalledTimes(times)
})

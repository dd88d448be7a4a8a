import { expect, onTestFinished, test, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useAnswer } from './useAnswer'

test.each([
  ['SUCCESS', { noteResponseList: [] }, undefined],
  ['SUCCESS', null, 'empty'],
  ['SUCCESS', [], 'empty'],
  ['fails', null, 'failed'],
])('stops loading once the service has said %s with %j', async (resultCode, model, expected) => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '', model } as never)
  const { state, load, clear } = useAnswer(api.NewCourse.COURSENOTELIST, () => ({ id: 1 }))
  expect(state.value).toBe('loading')
  await load()
  expect(state.value).toBe(expected)
  clear()
  expect(state.value).toBe('loading')
})

test.each([
  ['on the same day', 0, 'a', 'me', { value: 9 }],
  ['on the next', 1, 'a', 'me', null],
  ['for another exam', 0, 'b', 'me', null],
  ['for somebody else', 0, 'a', 'you', null],
])('where the days to an exam fail to come %s, %#', async (_when, days, exam, token, expected) => {
  const answer = vi.spyOn(request, 'post')
  const learner = vi.spyOn(userCache, 'getUserInfo')
  learner.mockReturnValue({ token: 'me' } as never)
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { value: 9 } as never })
  let classifyId = 'a'
  const { data, load } = useAnswer(api.Doc.GET_EXAMINFO, () => ({ classifyId }))
  await load()

  answer.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  vi.setSystemTime(Date.now() + days * DAY)
  onTestFinished(() => void vi.useRealTimers())
  classifyId = exam
  learner.mockReturnValue({ token } as never)
  await load()
  expect(data.value).toEqual(expected)
})

test('asks once, asks another question, and asks nothing', async () => {
  const answer = vi.spyOn(request, 'post').mockClear()
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { value: 9 } as never })
  let classifyId = 'a'
  const { data, loadOnce } = useAnswer(api.Doc.GET_EXAMINFO, () => classifyId !== '' && { classifyId })
  await loadOnce()
  await loadOnce()
  expect(answer).toHaveBeenCalledOnce()
  classifyId = 'b'
  await loadOnce()
  expect(answer).toHaveBeenCalledTimes(2)
  classifyId = ''
  await loadOnce()
  expect([answer.mock.calls.length, data.value]).toEqual([2, null])
})

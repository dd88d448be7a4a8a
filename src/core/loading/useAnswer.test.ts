import { expect, onTestFinished, test, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useAnswer, useTodaysAnswer } from './useAnswer'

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
  ['on the same day', 0, 'a', { value: 9 }],
  ['on the next', 1, 'a', null],
  ['for another exam', 0, 'b', null],
])('where the days to an exam fail to come %s, %#', async (_when, days, exam, expected) => {
  const answer = vi.spyOn(request, 'post')
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { value: 9 } as never })
  let classifyId = 'a'
  const { data, load } = useTodaysAnswer(api.Doc.GET_EXAMINFO, () => ({ classifyId }))
  await load()

  answer.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  vi.setSystemTime(Date.now() + days * DAY)
  onTestFinished(() => void vi.useRealTimers())
  classifyId = exam
  await load()
  expect(data.value).toEqual(expected)
})

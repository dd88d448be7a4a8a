import { expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useAnswer } from './useAnswer'

test.each([
  ['SUCCESS', { noteResponseList: [] }, undefined],
  ['SUCCESS', null, 'empty'],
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

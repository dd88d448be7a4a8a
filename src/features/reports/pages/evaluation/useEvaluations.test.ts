import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useEvaluations } from './useEvaluations'

it.each([
  ['Testing', 'Testing', true],
  ['Testing', 'End', false], // handed in on another phone
  ['End', 'End', true],
] as const)('an evaluation shown as %s that is %s: the tap starts it: %s', async (workState, known, isStarted) => {
  setActivePinia(createPinia())
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  const post = vi.spyOn(request, 'post').mockImplementation((async (path: string) => {
    const model = path === api.NewExam.EXAMTIME ? { workState: known } : { paperId: 5, paperLogId: 7 }
    return { resultCode: 'SUCCESS', resultMsg: '', model }
  }) as never)
  const { used } = usedInPage(useEvaluations)
  await flushPromises()
  post.mockClear()
  await used.answer({ id: 3, title: '入门摸底测评', subjectPath: '1:103:163:', workState })
  const sent = post.mock.calls.map(([path]) => path)
  expect([sent.includes(api.NewExam.EXAMTESTACTSTARTEXAM), sent.includes(api.NewExam.EXAMTESTLIST)]).toEqual([
    isStarted,
    !isStarted,
  ])
})

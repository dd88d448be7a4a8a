import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, onTestFinished, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useQuestionRecords } from './useQuestionRecords'

it('keeps what a renewal could not bring', async () => {
  setActivePinia(createPinia())
  const lists: Record<string, object[] | undefined> = {
    [api.NewUser.MY_QUESTION_LIST]: [{ quesId: 1, me: 'Y' }],
    [api.NewUser.PUBLIC_QUESTION_LIST]: [{ quesId: 2, me: 'N' }],
  }
  vi.spyOn(request, 'post').mockImplementation(async (path) => {
    const datas = lists[path]
    return { resultCode: datas ? 'SUCCESS' : 'fails', resultMsg: '', model: datas && { datas } } as never
  })
  const { used } = usedInPage(() => useQuestionRecords(() => ({ stId: 7 })))
  await flushPromises()

  lists[api.NewUser.MY_QUESTION_LIST] = undefined
  lists[api.NewUser.PUBLIC_QUESTION_LIST] = [
    { quesId: 3, me: 'N' },
    { quesId: 1, me: 'N' },
  ]
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  used.onSaved()
  await vi.advanceTimersByTimeAsync(1000)
  expect(used.questions.value.map(({ quesId }) => quesId)).toEqual([1, 3])
})

import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useQuestionnaire } from './useQuestionnaire'

it('starts again after a pull-down, with the answers that can no longer be changed', async () => {
  setActivePinia(createPinia())
  const item = { title: '意向考试时间', isMustTodo: 'Y', selectionType: 'single', selection: [{ text: '半年内' }] }
  const post = vi.spyOn(request, 'post').mockImplementation((async (path: string) => {
    const model = path === api.NewExam.EXAMTESTDETAIL ? { paperId: 5, content: [item] } : 7
    return { resultCode: 'SUCCESS', resultMsg: '', model }
  }) as never)
  const { used, tell } = usedInPage(useQuestionnaire, '/page?id=3')
  await flushPromises()
  used.chosen.value[0] = ['半年内']
  await used.start()
  expect(used.isLocked.value).toBe(true)

  tell('pullDownRefresh')
  await flushPromises()
  post.mockClear()
  await used.start()
  expect(post.mock.calls.map(([path]) => path)).toEqual([api.NewExam.WENJUANSAVE, api.NewExam.EXAMTESTACTSTARTEXAM])
})

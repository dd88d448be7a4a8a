import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useHandoutNotes } from './useHandoutNotes'

it('keeps every page that was read when a note is changed', async () => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
  vi.spyOn(request, 'ask').mockImplementation(async (_path, params) => {
    const { page } = params as { page: number }
    const datas = Array.from({ length: 10 }, (_, at) => ({ id: page * 10 + at, content: '挣值' }))
    return { resultCode: 'SUCCESS', resultMsg: '', model: { datas, totalPages: 3 } }
  })
  const { paging, editNote } = usedInPage(useHandoutNotes).used
  await paging.getList()
  await paging.nextPage()

  await editNote(paging.list.value.at(-1)!).save('挣值 = 已完成工作的预算', '')
  await flushPromises()
  expect(paging.list.value).toHaveLength(20)
})

import { beforeEach, expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import { usePageList } from './usePageList'

type Body = { pageNum: number; pageSize: number; year?: number }

const refusal = { resultCode: 'BUSY', resultMsg: '系统繁忙', model: null }
const isCut = vi.fn<(body: Body) => boolean>()
const asked: Body[] = []

/** Three pages of two rows each; a row reads "year-page". */
vi.spyOn(request, 'post').mockImplementation((async (_url: string, body: Body) => {
  asked.push(body)
  await new Promise((resolve) => setTimeout(resolve, body.year === 2023 ? 20 : 0))
  if (isCut(body)) return refusal
  const row = `${body.year ?? 'all'}-${body.pageNum}`
  return { resultCode: 'SUCCESS', resultMsg: '', model: { datas: [row, row], totalPages: 3, totalCount: 6 } }
}) as never)

const onFail = vi.fn<(message: string) => void>()
const open = () => usePageList({ url: 'papers', onFail })

beforeEach(() => {
  asked.length = 0
  isCut.mockReturnValue(false)
  onFail.mockReset()
})

it('asks again for a page that failed, and says when there are no more', async () => {
  const { list, getList, nextPage } = open()
  await getList()
  isCut.mockReturnValueOnce(true)
  for (let scrolled = 0; scrolled < 4; scrolled++) await nextPage()
  expect(asked.map(({ pageNum }) => pageNum)).toEqual([1, 2, 2, 3])
  expect(list.value).toEqual(['all-1', 'all-1', 'all-2', 'all-2', 'all-3', 'all-3'])
  expect(onFail.mock.calls).toEqual([['系统繁忙'], ['没有更多数据']])
})

it('shows no rows of a filter that was changed meanwhile', async () => {
  const { list, setParams, resetList } = open()
  setParams({ year: 2023 })
  const late = resetList()
  setParams({ year: 2024 })
  await resetList()
  await late
  expect(list.value).toEqual(['2024-1', '2024-1'])
})

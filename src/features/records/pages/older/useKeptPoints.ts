import { api } from '@/config/api'
import { useClassRows } from '@/core/exam/useClassRows'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

const books = {
  errors: { list: api.Exam.ERRORBOOK_LIST, remove: api.Exam.ERRBOOK_REMOVE, cleared: '删除成功' },
  collection: { list: api.Exam.SHITICOLLECT_DATALIST, remove: api.Exam.SHITICOLLECT_REMOVE, cleared: '清空成功' },
} as const

/** The knowledge points under which the learner keeps wrong or collected questions. */
export function useKeptPoints<Book extends keyof typeof books>(book: Book) {
  const { list, remove, cleared } = books[book]
  const points = useClassRows<(typeof books)[Book]['list']>(list, {
    followsProgress: true,
    namesClass: book === 'errors',
    onFail: (message) => layer.info(message),
  })

  async function clear() {
    if (!(await expectSuccess('', request.post(remove, { classifyId: '' })))) return false
    layer.info(cleared)
    points.clear()
    void points.load()
    return true
  }

  return { ...points, clear }
}

export const countIn = (points: { sectionTotalNum: number }[]) =>
  points.reduce((sum, { sectionTotalNum }) => sum + sectionTotalNum, 0)

import type { api } from '@/config/api'
import { useTclassWithAll } from '@/core/exam/useTclassWithAll'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { usePageList, type RowOf } from '@/core/loading/usePageList'

type Path = typeof api.Exam.STU_NOTE_DATALIST | typeof api.Exam.QUESTION_DATALIST

/** The learner's notes or questions on questions of the bank, of one class or of the whole exam. */
export function useOlderWritings<Url extends Path>(url: Url, more?: () => object) {
  const classes = useTclassWithAll(() => paging)
  const { classId } = classes

  const paging = usePageList<string, RowOf<Url>>({
    url,
    param: () => ({ classifyId: classId(), dataType: 'ShiTi', ...more?.() }),
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 10,
  })
  refreshOnPull(paging.getList)

  return { paging, classId, classes: classes.hasTabs ? classes : undefined }
}

import { ref } from 'vue'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useTclassWithAll } from '@/core/exam/useTclassWithAll'
import { usePageList } from '@/core/loading/usePageList'
import { route } from '@/core/navigation/route'
import { openSingleQuestion } from '@/features/answering/older/olderPages'
import { solvedFilters } from '@/features/notes/useAsking'
import type { AskedQuestion } from '../../calls'

/** Opens the place where a question was asked. */
export function openSource({ dataType, dataId, srcDataId, dataItemId }: AskedQuestion) {
  if (dataType === 'ShiTi') return openSingleQuestion(dataId)
  const places: Record<string, string> = {
    Video: link('/sub/course/main/play/playtx', { courseId: srcDataId, courseItemId: dataItemId, dataId }),
    Ebook: link('/sub/my/main/read/read', { id: dataItemId, courseId: srcDataId }),
  }
  if (places[dataType]) route.toUrl(places[dataType])
}

/** The learner's questions, by subject and state. */
export function useMyQuestions() {
  const filterIdx = ref(0)
  const classes = useTclassWithAll(() => paging)

  const paging = usePageList({
    url: api.User.MY_QUESTION_DATALIST,
    param: () => ({
      classifyId: classes.cExam.value.classifyId ?? '',
      limit: 10,
      resolved: solvedFilters[filterIdx.value]!.resolved,
    }),
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 30,
    autoFill: true,
  })

  function chooseFilter(index: number) {
    filterIdx.value = index
    void paging.resetList()
  }

  return { paging, classes, filterIdx, chooseFilter }
}

import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import type { ExamNode } from '@/core/exam/examChoice'
import { goBack } from '@/core/navigation/goBack'
import { userCache } from '@/core/storage/userCache'

/** Stands for no exam in particular. */
interface AllExams {
  classifyId: '0'
  name: string
}

/** Opened with `noChange`, a page of exams only names one to the list that it came from. */
export function useExamFilter() {
  const isFilter = ref(false)
  onLoad(({ noChange }) => void (isFilter.value = noChange === 'Y'))

  const handBack = (exam: ExamNode | AllExams) => userCache.setStorageSync('tempExam', exam)

  function show(exam: ExamNode | AllExams) {
    handBack(exam)
    goBack()
  }

  return { isFilter, handBack, show, showAll: () => show({ classifyId: '0', name: '全部考试' }) }
}

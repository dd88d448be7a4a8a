import { ref, shallowRef, type Ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { pageTracker } from '@/core/analytics/pageTracker'
import { can } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'
import { askForExam } from './askForExam'
import { chosenExam } from './chosenExam'
import type { BankClass, ExamClass } from './examChoice'

interface Options {
  /** Loads the page for another class or exam; both false when the login changed, say. */
  loadData: (classChanged: boolean, examChanged: boolean) => void
  /** Runs at every show, after the load if there was one. */
  loadPageShow?: () => void
  /** The body of a tab page: it calls `tClassShow` from its `kitOnShow`, which also counts as a page view. */
  istabbar?: boolean
  /** Whoever has no exam is sent to choose one, in the editions too whose other pages wait. */
  needsExam?: boolean
}

/** Follows the chosen exam on pages that show its question-bank classes as tabs. */
export function useTclass({ loadData, loadPageShow, istabbar = false, needsExam = false }: Options) {
  const tclassList = shallowRef<BankClass[]>([])
  const tIndex = ref(0)
  const cExam = shallowRef<Partial<ExamClass>>({})

  function tClassShow() {
    onTclassUpdate()
    if (istabbar) pageTracker.setPid('pageShow')
  }

  function onTclassUpdate() {
    const exam = userCache.getExamClass(true)
    if (!exam?.tclassId) {
      loadPageShow?.()
      if (needsExam || !can('browseWithoutExam')) askForExam()
      return
    }
    const { classifyId, tclassId, isLoadFlg } = cExam.value
    const examChanged = classifyId !== exam.classifyId
    const classChanged = tclassId !== exam.tclassId
    if (examChanged || classChanged || isLoadFlg !== exam.isLoadFlg) {
      tclassList.value = exam.tClassList ?? []
      tIndex.value = exam.cIndex
      cExam.value = exam
      loadData(classChanged, examChanged)
    }
    loadPageShow?.()
  }

  function tclassChange({ classifyId, index }: { classifyId: string; index: number }) {
    if (classifyId === cExam.value.tclassId) return
    chosenExam.chooseClass(index)
    cExam.value = userCache.getExamClass(true) ?? {}
    tIndex.value = index
    loadData(true, false)
  }

  if (!istabbar) onShow(tClassShow)

  return { tclassList, tIndex, cExam, tclassChange, tClassShow, onTclassUpdate }
}

/** What the class tabs need. */
export interface ClassChoice {
  tclassList: Readonly<Ref<BankClass[]>>
  tIndex: Readonly<Ref<number>>
  tclassChange: (tab: { classifyId: string; index: number }) => void
}

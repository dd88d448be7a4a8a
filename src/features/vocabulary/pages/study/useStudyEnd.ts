import { ref } from 'vue'
import { onBackPress, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link, type PageQueries } from '@/config/link'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { useLeave } from '@/core/navigation/useLeave'
import type { YesNo } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import type { MarkedWord, ReviewedWord } from '../../calls'
import { busy } from '../wordBook'
import type { Cards } from './useCards'
import { useStudyTime } from './useStudyTime'

export interface Visit {
  planId: string
  /** Empty in a group. */
  reviewDate: string
  taskId: number
}

const patience = 5000

const verdictOn = ({ wordId, wordState }: MarkedWord): ReviewedWord =>
  wordState === 'Easy' ? { wordId, wordState } : { wordId, know: wordState === 'Study' ? 'Y' : 'N' }

/** How a visit ends. The marks live only on this page, so it stays until they are saved or the learner gives them up. */
export function useStudyEnd(visit: Visit, { words }: Cards) {
  const dialog = ref<'leave' | 'summary' | 'unsaved'>()
  const isSaving = ref(false)
  const seconds = useStudyTime()
  const { isOnTop } = usePage()
  const goBack = useLeave()
  let lastReport: YesNo = 'N'
  let isOver = false

  function leave() {
    if (!isOver) goBack()
    isOver = true
    dialog.value = undefined
  }

  async function submitReport(report = lastReport) {
    if (isSaving.value || isOver) return
    if (visit.reviewDate || !words.value.some(({ wordState }) => wordState)) return leave()
    lastReport = report
    dialog.value = undefined
    isSaving.value = true
    const { taskId } = visit
    const call = request.post(api.Word.REPORT, {
      taskId,
      duration: seconds(),
      data: JSON.stringify(words.value),
      report,
    })
    const { resultCode, resultMsg, model } = await withLoading(busy, call)
    isSaving.value = false
    if (resultCode !== 'SUCCESS') {
      layer.info(resultMsg)
      dialog.value = 'unsaved'
    } else if (report === 'N') leave()
    else goReport({ taskId, ...model })
  }

  function goReport(query: PageQueries['/sub/words/main/test_record/test_record']) {
    isOver = true
    if (isOnTop()) route.openAuto(link('/sub/words/main/test_record/test_record', query), { gtype: routeModes.inPlace })
  }

  async function saveReview() {
    const { planId, reviewDate } = visit
    const data = JSON.stringify(words.value.map(verdictOn))
    const answer = await request.post(api.Word.REVIEW_SAVE, { planId, reviewDate, duration: seconds(), data })
    if (answer.resultCode === 'SUCCESS') leave()
    else if (!isOver) layer.info(answer.resultMsg)
  }

  /** A slow answer is still taken when it comes, but the learner needn't wait for it. */
  async function submitReviewSave() {
    if (isSaving.value || isOver) return
    isSaving.value = true
    const guard = new Promise<'late'>((resolve) => setTimeout(resolve, patience, 'late'))
    const outcome = await withLoading(busy, Promise.race([saveReview(), guard]))
    isSaving.value = false
    if (outcome === 'late' && !isOver) layer.info('网络异常，请重试')
  }

  function backDialog() {
    if (dialog.value === 'summary') void submitReviewSave()
    else if (!words.value.length) leave()
    else if (!isSaving.value) dialog.value ??= 'leave'
  }

  onBackPress(({ from }) => {
    if (from !== 'system' || isOver || !words.value.length) return false
    backDialog()
    return true
  })

  return { dialog, isSaving, leave, submitReport, submitReviewSave, backDialog }
}

export type StudyEnd = ReturnType<typeof useStudyEnd>

import { watch } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { NOT_ANSWERED, type PaperQuestion } from '../sheet/sheet'
import type { Paper } from './usePaper'

/** Brings the analysis of a question when the learner comes to it. An exam has none while it is answered. */
export function useAnalysis(
  { paperLogId, current, isExam, isShown, reading }: Paper,
  { onAsk }: { onAsk: () => void },
) {
  const { alive } = usePage()
  const underWay = new Set<number>()

  async function load(question: PaperQuestion) {
    const { stId, rightRate, analysis } = question
    if (rightRate || analysis || underWay.has(stId)) return
    underWay.add(stId)
    const { resultCode, resultMsg, model } = await request.post(api.NewExam.EXAMANY, { paperLogId, stId })
    underWay.delete(stId)
    // The service's record may have fields of these names; here they hold what the learner is writing.
    const { content, introduction } = question
    if (resultCode === 'SUCCESS') Object.assign(question, model, { content, introduction })
    else if (alive.value) layer.info(resultMsg)
    if (reading.value.testModel === 'Learn') question.myAnswer ||= NOT_ANSWERED
  }

  watch(current, (question) => question && (question.isParse = false))

  // What failed to arrive at first has another chance when the answer is given.
  watch([current, () => current.value && isShown(current.value)], ([question]) => {
    if (question && !isExam.value) void load(question)
  })

  /** "解析": shows the analysis before, or instead of, an answer. */
  function askAnalysis() {
    if (!current.value) return
    onAsk()
    current.value.isParse = true
    void load(current.value)
  }

  return { askAnalysis }
}

import { watch } from 'vue'
import { usePage } from '@/kit/page'
import { api } from '@/config/api'
import { layer } from '@/core/layer'
import { request } from '@/core/request'
import { NOT_ANSWERED, type PaperQuestion } from '../sheet'
import type { Paper } from './usePaper'

/** Brings the analysis of a question when the learner comes to it. An exam has none while it is answered. */
export function useAnalysis({ paperLogId, current, isExam, reading }: Paper, { onAsk }: { onAsk: () => void }) {
  const { alive } = usePage()

  async function load(question: PaperQuestion) {
    if (question.rightRate || question.analysis) return
    const { resultCode, resultMsg, model } = await request.post(api.NewExam.EXAMANY, {
      paperLogId,
      stId: question.stId,
    })
    if (resultCode === 'SUCCESS') Object.assign(question, model)
    else if (alive.value) layer.info(resultMsg)
    if (reading.value.testModel === 'Learn') question.myAnswer ||= NOT_ANSWERED
  }

  watch(current, (question) => {
    if (!question || isExam.value) return
    question.isParse = false
    void load(question)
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

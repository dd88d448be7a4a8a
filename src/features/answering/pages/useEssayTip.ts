/*
 * Asks the service about each free essay question the learner reaches outside review, and puts the
 * message of an 'N' reply into tip.
 */
import { ref, watch } from 'vue'
import { api } from '@/config/api'
import { shitiTypes } from '@/config/kinds'
import { request } from '@/core/requests/request'
import type { Paper } from './usePaper'

/** What a learner should know before writing an essay, told once for each. */
export function useEssayTip({ paperLogId, current, isReview }: Paper) {
  const tip = ref('')
  const asked = new Set<number>()

  watch(current, async (question) => {
    if (question?.shitiType !== shitiTypes.essay || question.isFree !== 'Y') return
    if (isReview.value || asked.has(question.stId)) return
    const { stId } = question
    // Noted before the request, so coming back meanwhile asks nothing twice; without a model the
    // note is withdrawn.
    asked.add(stId)
    const model = await request.model(api.NewExam.VERIFY_LUNWEN_REMARK, { paperLogId, stId })
    if (!model) asked.delete(stId)
    // A late reply is dropped once another question is current.
    if (current.value?.stId === stId) tip.value = model?.type === 'N' ? model.errMsg : ''
  })

  return { tip }
}

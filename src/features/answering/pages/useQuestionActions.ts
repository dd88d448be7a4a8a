/*
 * Marks, collects and reports the current question. Both toggles take hold of the question before
 * they wait, so a reply that comes after the learner has moved on still changes the question that
 * was tapped.
 */
import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import { withLoading } from '@/core/loading/withLoading'
import { tellResult } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { sendErrorReport, toggleCollected } from '../question/shitiActions'
import type { Paper } from './usePaper'

/** What the learner does with the question at hand, apart from answering it. */
export function useQuestionActions({ paperLogId, current }: Paper) {
  async function toggleMark() {
    const question = current.value
    if (!question) return
    act.pageClick({ ec: 'MB' })
    // Any value other than 'N' counts as marked and turns into 'N'.
    const type = question.marked === 'N' ? 'Y' : 'N'
    const marking = request.post(api.NewExam.SETMARK, { paperLogId, stId: question.stId, type })
    const envelope = await withLoading('标记中...', marking)
    // The mark changes only once the service has agreed, so a refusal leaves it as it was.
    if (envelope.resultCode === 'SUCCESS') question.marked = type
    tellResult(envelope)
  }

  async function toggleCollection() {
    const question = current.value
    if (!question) return
    act.pageClick({ ec: 'MC' })
    const { isCollection: former } = question
    const latest = await toggleCollected(question.stId, former, paperLogId)
    // A late failure must not undo what a second tap has done.
    if (latest !== former) question.isCollection = latest
  }

  // Needs a current question: unlike the toggles, it does not check for one.
  const reportError = (content: string) => sendErrorReport(current.value!.stId, content)

  return { toggleMark, toggleCollection, reportError }
}

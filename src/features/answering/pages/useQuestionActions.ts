import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import { layer } from '@/core/messages/layer'
import { withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { Paper } from './usePaper'

/** What the learner does with the question at hand, apart from answering it. */
export function useQuestionActions({ paperLogId, current }: Paper) {
  const subject = useSubjectStore()

  async function toggleMark() {
    const question = current.value
    if (!question) return
    act.pageClick({ ec: 'MB' })
    const type = question.marked === 'N' ? 'Y' : 'N'
    const marking = request.post(api.NewExam.SETMARK, { paperLogId, stId: question.stId, type })
    const envelope = await withLoading('标记中...', marking)
    if (envelope.resultCode === 'SUCCESS') question.marked = type
    layer.info(envelope.resultMsg)
  }

  async function toggleCollection() {
    const question = current.value
    if (!question) return
    act.pageClick({ ec: 'MC' })
    const { stId } = question
    const isCollected = question.isCollection === 'Y'
    const envelope = isCollected
      ? await request.post(api.NewExam.CANCNESC, { stId })
      : await request.post(api.NewExam.ADDSC, { paperLogId, stId, subjectPath: subject.subjectPath })
    if (envelope.resultCode !== 'SUCCESS') return layer.info(envelope.resultMsg)
    question.isCollection = isCollected ? 'N' : 'Y'
    layer.info(isCollected ? '取消收藏成功' : '收藏成功')
  }

  /** Tells whether the report has arrived. */
  async function reportError(content: string): Promise<boolean> {
    const sending = request.post(api.NewUser.ERRFIX_ADD, {
      dataType: 'Shiti',
      dataId: current.value!.stId,
      srcDataId: 0,
      srcDataItemId: 0,
      subjectPath: subject.subjectPath,
      content,
    })
    const { resultCode, resultMsg } = await withLoading('提交中...', sending)
    layer.info(resultMsg)
    return resultCode === 'SUCCESS'
  }

  return { toggleMark, toggleCollection, reportError }
}

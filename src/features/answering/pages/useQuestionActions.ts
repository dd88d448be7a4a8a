import { hideLoading, showLoading } from '@/kit/dialogs'
import { api } from '@/config/api'
import { act } from '@/core/act'
import { layer } from '@/core/layer'
import { request } from '@/core/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { Paper } from './usePaper'

/** What the learner does with the question at hand, apart from answering it. */
export function useQuestionActions({ paperLogId, current }: Paper) {
  const subjectPath = () => useSubjectStore().subjectExam.subjectPath ?? ''

  async function toggleMark() {
    const question = current.value
    if (!question) return
    act.pageClick({ ec: 'MB' })
    showLoading({ title: '标记中...', mask: true })
    const type = question.marked === 'N' ? 'Y' : 'N'
    const envelope = await request.post(api.NewExam.SETMARK, { paperLogId, stId: question.stId, type })
    hideLoading()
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
      : await request.post(api.NewExam.ADDSC, { paperLogId, stId, subjectPath: subjectPath() })
    if (envelope.resultCode !== 'SUCCESS') return layer.info(envelope.resultMsg)
    question.isCollection = isCollected ? 'N' : 'Y'
    layer.info(isCollected ? '取消收藏成功' : '收藏成功')
  }

  /** Tells whether the report has arrived. */
  async function reportError(content: string): Promise<boolean> {
    showLoading({ title: '提交中...', mask: true })
    const { resultCode, resultMsg } = await request.post(api.NewUser.ERRFIX_ADD, {
      dataType: 'Shiti',
      dataId: current.value!.stId,
      srcDataId: 0,
      srcDataItemId: 0,
      subjectPath: subjectPath(),
      content,
    })
    hideLoading()
    layer.info(resultMsg)
    return resultCode === 'SUCCESS'
  }

  return { toggleMark, toggleCollection, reportError }
}

/*
 * Tells the service that a question is collected, let go or faulty, with the subject path from the
 * store. Both functions show a message about the outcome and give a plain value, so that a caller
 * needn't read the reply.
 */
import { api } from '@/config/api'
import { saving, withLoading } from '@/core/loading/withLoading'
import { layer, tellResult } from '@/core/messages/layer'
import type { Id, YesNo } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'

/** Collects a question or lets it go, and gives what holds afterwards. */
export async function toggleCollected(stId: Id, isCollection: YesNo, paperLogId?: Id): Promise<YesNo> {
  const isCollected = isCollection === 'Y'
  const about = { stId, subjectPath: useSubjectStore().subjectPath }
  // `paperLogId` goes along only when a question is added. The comparison with undefined lets an
  // id of 0 through.
  const call = isCollected
    ? request.post(api.NewExam.CANCNESC, about)
    : request.post(api.NewExam.ADDSC, { ...about, ...(paperLogId !== undefined && { paperLogId }) })
  const { resultCode, resultMsg } = await saving(call)
  if (resultCode !== 'SUCCESS') {
    layer.info(resultMsg)
    // After a refusal the flag comes back as it was given, so a caller can take over the result in
    // either case.
    return isCollection
  }
  layer.info(isCollected ? '取消收藏成功' : '收藏成功')
  return isCollected ? 'N' : 'Y'
}

/** Reports an error in a question, and tells whether the report has arrived. */
export async function sendErrorReport(dataId: Id, content: string): Promise<boolean> {
  const { subjectPath } = useSubjectStore()
  const about = { dataType: 'Shiti', dataId, srcDataId: 0, srcDataItemId: 0, subjectPath }
  const sending = request.post(api.NewUser.ERRFIX_ADD, { ...about, content })
  const answer = await withLoading('提交中...', sending)
  tellResult(answer)
  return answer.resultCode === 'SUCCESS'
}

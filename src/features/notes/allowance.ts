import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'

/** Whether the learner may put a question to a teacher now. The service keeps the count. */
export async function mayAskTeacher(refusal = '没有提问次数', subjectPath = useSubjectStore().subjectPath) {
  const { resultCode, model } = await request.post(api.NewExam.QUESTIONRACE, { subjectPath, isErrorAlert: true })
  if (resultCode !== 'SUCCESS') return false
  if (model !== 'Y') layer.info(refusal)
  return model === 'Y'
}

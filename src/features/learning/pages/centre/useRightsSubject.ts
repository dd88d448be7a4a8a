import { api } from '@/config/api'
import { subjectHelper } from '@/core/exam/subjectHelper'
import { useAnswer } from '@/core/loading/useAnswer'
import { useCommStore } from '@/core/stores/comm'
import { useSubjectStore } from '@/core/stores/subject'

/** Points a learner who has no course in this exam to the one in which they have. */
export function useRightsSubject() {
  const subject = useSubjectStore()
  const comm = useCommStore()
  const { data, load, clear } = useAnswer(api.User.AUTH_SUBJECT, () => ({ subjectPath: subject.subjectPath }))

  async function check() {
    if (Number(comm.userSetData.courseAuthPopTs) <= Date.now()) await load()
  }

  function dismiss() {
    const tomorrow = new Date()
    tomorrow.setDate(tomorrow.getDate() + 1)
    comm.setUserData({ ...comm.getUserData(), courseAuthPopTs: tomorrow.getTime() })
    clear()
  }

  async function change() {
    if (await subjectHelper.changeExam(data.value!.subjectPath)) dismiss()
  }

  return { rightsSubject: data, check, hide: clear, dismiss, change }
}

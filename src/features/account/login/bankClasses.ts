import { api, apiExtra } from '@/config/api'
import { can } from '@/core/edition/edition'
import { isServedByNewer } from '@/core/edition/generations'
import { chosenExam } from '@/core/exam/chosenExam'
import type { BankClass, ExamClass } from '@/core/exam/examChoice'
import { isNuvraExam, pickSchoolSubjects } from '@/core/exam/school'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'
import { userCache } from '@/core/storage/userCache'

/**
 * Which classes of the chosen exam's question bank the learner sees, once logged in. Those on the phone are what guests
 * are offered, or what somebody else has chosen there: they are never saved as the learner's own.
 */
export const loadClassesAfterLogin = () => (isNuvraNewSubject() ? syncNuvraSubjects() : getThreeClassify())

export async function getThreeClassify() {
  const isSameLearner = markLearner()
  const exam = userCache.getExamClass()
  if (!exam?.id) return setExamCache([])
  if (exam.isBankExam) return // its classes are the subjects of one exam, the same for everybody
  const classes = await request.model(api.Exam.TIKU_USER_RES_CLASSIFY, { classifyAppId: Number(exam.id) })
  const isLate = !isSameLearner() || userCache.getExamClass()?.id !== exam.id
  if (classes && !isLate) setExamCache(classes, classes.length ? exam : null)
}

/** Writes the classes into the chosen exam. The one that a guest looked at stays the current one if it is among them. */
export function setExamCache(tClassList: BankClass[], exam: ExamClass | null = null) {
  if (!exam && !userCache.getExamClass()) return
  const { id, examClassifyId, classifyId, name, subjectCode } = exam ?? {}
  const basic = exam ? { id, examClassifyId, classifyId, name, subjectCode } : {}
  const current = userCache.getExamClass()?.tclassId
  const index = tClassList.findIndex((each) => each.classifyId === current)
  chosenExam.change({ ...basic, tClassList }, index, true)
}

/** Whether the learner has chosen classes of the exam; null when it can't be told. */
export async function hasEditTikuResClassify(): Promise<boolean | null> {
  const classifyId = userCache.getExamClass()?.classifyId ?? ''
  const answer = await request.post(api.User.VERITY_TIKU_RES_CLASSIFY, { classifyId })
  return answer.resultCode === 'SUCCESS' ? answer.model === 'Y' : null
}

/** Whether the chosen exam divides into schools and their subjects. */
export const isNuvraNewSubject = () =>
  can('chooseSchools') ? isServedByNewer() : isNuvraExam(userCache.getExamClass())

/** Brings the learner's own subjects of such an exam onto the phone or, when there are none yet, all of them. */
export async function syncNuvraSubjects() {
  const chosen = userCache.getExamClass()
  if (!chosen?.classifyId) return
  const examSubjectPath = chosen.examClassifyId || chosen.classifyId
  const own = await request.get(apiExtra.UserSubject.MY_SUBJECTS, { examSubjectPath })
  if (own.resultCode !== 'SUCCESS') return
  const { resultCode, model } = await request.get(apiExtra.UserSubject.CHILDREN, { examSubjectPath })
  const exam = userCache.getExamClass()
  const isSameExam = (exam?.examClassifyId || exam?.classifyId) === examSubjectPath
  if (resultCode !== 'SUCCESS' || !isSameExam) return
  const subjects = pickSchoolSubjects(model ?? [], own.model ?? [])
  if (!subjects.length) return
  const index = subjects.findIndex(({ classifyId }) => classifyId === exam?.tclassId)
  chosenExam.setClasses(subjects, index)
}

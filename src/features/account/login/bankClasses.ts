import { api, apiExtra } from '@/config/api'
import { can } from '@/core/edition/edition'
import { isServedByNewer } from '@/core/edition/generations'
import { chosenExam } from '@/core/exam/chosenExam'
import type { BankClass, ExamClass } from '@/core/exam/examChoice'
import { isNuvraExam, pickSchoolSubjects } from '@/core/exam/school'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'
import { userCache } from '@/core/storage/userCache'

/** Which classes of the chosen exam's question bank the learner sees, once logged in. */
export async function loadClassesAfterLogin() {
  if (isNuvraNewSubject()) return syncNuvraSubjects()
  if (!can('chooseSchools')) return getThreeClassify()
  const hasChosen = await hasEditTikuResClassify()
  if (hasChosen) return getThreeClassify()
  if (hasChosen === false) return saveClasses()
}

export async function getThreeClassify() {
  const isSameLearner = markLearner()
  const exam = userCache.getExamClass()
  if (!exam?.id) return setExamCache([])
  if (exam.isBankExam) return // its classes are the subjects of one exam, the same for everybody
  const classes = await request.model(api.Exam.TIKU_USER_RES_CLASSIFY, { classifyAppId: Number(exam.id) })
  const isLate = !isSameLearner() || userCache.getExamClass()?.id !== exam.id
  if (classes && !isLate) setExamCache(classes, classes.length ? exam : null)
}

/** Writes the classes into the chosen exam; the first one becomes the current one. */
export function setExamCache(tClassList: BankClass[], exam: ExamClass | null = null) {
  if (!exam && !userCache.getExamClass()) return
  const { id, examClassifyId, classifyId, name, subjectCode } = exam ?? {}
  const basic = exam ? { id, examClassifyId, classifyId, name, subjectCode } : {}
  chosenExam.change({ ...basic, tClassList }, 0, true)
}

/** Whether the learner has chosen classes of the exam; null when it can't be told. */
export async function hasEditTikuResClassify(): Promise<boolean | null> {
  const classifyId = userCache.getExamClass()?.classifyId ?? ''
  const answer = await request.post(api.User.VERITY_TIKU_RES_CLASSIFY, { classifyId })
  return answer.resultCode === 'SUCCESS' ? answer.model === 'Y' : null
}

async function saveClasses() {
  const exam = userCache.getExamClass()
  if (!exam) return
  const resClassifyId = (exam.tClassList ?? []).map(({ classifyId }) => classifyId).join(',')
  await request.model(api.Exam.SAVE_SUBJECTS, { classifyId: exam.classifyId, resClassifyId })
}

/** Whether the chosen exam divides into schools and their subjects. */
export const isNuvraNewSubject = () =>
  can('chooseSchools') ? isServedByNewer() : isNuvraExam(userCache.getExamClass())

/** Brings the learner's own subjects of such an exam onto the phone or, when there are none yet, saves the phone's. */
export async function syncNuvraSubjects() {
  const chosen = userCache.getExamClass()
  if (!chosen?.classifyId) return
  const examSubjectPath = chosen.examClassifyId || chosen.classifyId
  const own = await request.get(apiExtra.UserSubject.MY_SUBJECTS, { examSubjectPath })
  if (own.resultCode !== 'SUCCESS') return
  if (!own.model?.length) {
    const subjectSchoolIds = (chosen.tClassList ?? []).map(({ id }) => id).join(',')
    if (subjectSchoolIds)
      await request.post(apiExtra.UserSubject.SAVE_MY_SUBJECTS, { examSubjectPath, subjectSchoolIds })
    return
  }
  const { resultCode, model } = await request.get(apiExtra.UserSubject.CHILDREN, { examSubjectPath })
  const exam = userCache.getExamClass()
  const isSameExam = (exam?.examClassifyId || exam?.classifyId) === examSubjectPath
  if (resultCode !== 'SUCCESS' || !isSameExam) return
  const subjects = pickSchoolSubjects(model ?? [], own.model)
  if (!subjects.length) return
  const index = subjects.findIndex(({ classifyId }) => classifyId === exam?.tclassId)
  chosenExam.setClasses(subjects, index)
}

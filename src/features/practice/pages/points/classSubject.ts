import { getSchoolId, getTclassSubjectPath } from '@/core/exam/school'
import { userCache } from '@/core/storage/userCache'

/** Whose knowledge points are asked for: those of the exam's current class, which may be a school. */
export function classSubject() {
  const exam = userCache.getExamClass()
  const schoolId = getSchoolId(exam)
  return { subjectPath: getTclassSubjectPath(exam), ...(schoolId && { schoolId }) }
}

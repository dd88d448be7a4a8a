import type { api } from '@/config/api'
import { getSchoolId, getTclassSubjectPath } from '@/core/exam/school'
import { onRefusal } from '@/core/loading/refusals'
import { useAnswer } from '@/core/loading/useAnswer'
import type { Steered } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

type PointsPath =
  | typeof api.NewExam.USERSECTIONLIST
  | typeof api.NewExam.HIGHERROR
  | typeof api.NewExam.HIGHLY_EXAM_LIST

/** Whose knowledge points are asked for: those of the exam's current class, which may be a school. */
export function classSubject() {
  const exam = userCache.getExamClass()
  const schoolId = getSchoolId(exam)
  return { subjectPath: getTclassSubjectPath(exam), ...(schoolId && { schoolId }) }
}

/** What a call tells of the current class. `renew` is for the choice of another. */
export function useClassPoints<Path extends PointsPath>(path: Path) {
  const answer = useAnswer(path, () => classSubject() as Steered<Path>)
  onRefusal(answer.load)

  function renew() {
    answer.clear()
    void answer.load()
  }

  return { ...answer, renew }
}

import { apiExtra } from '@/config/api'
import { defaultSchoolSubjects, pickSchoolSubjects, type SchoolSubject } from '@/core/exam/school'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

const most = 12

/**
 * What a learner prepares for in an exam of schools, in the place of its classes: subjects and, if chosen, schools. Null
 * when they can't be had.
 */
export async function loadSchoolSubjects(examSubjectPath: string): Promise<SchoolSubject[] | null> {
  if (!userCache.isLoginSync()) return defaultSchoolSubjects
  const all = await request.get(apiExtra.UserSubject.CHILDREN, { examSubjectPath })
  if (all.resultCode !== 'SUCCESS' || !all.model) return null
  const own = await request.get(apiExtra.UserSubject.MY_SUBJECTS, { examSubjectPath })
  const chosen = own.resultCode === 'SUCCESS' ? own.model : null
  return pickSchoolSubjects(all.model, chosen ?? []).slice(0, most)
}

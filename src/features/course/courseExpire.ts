import { api } from '@/config/api'
import { isServedByNewer } from '@/core/edition/generations'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

/** Until when the learner may watch these courses; null when it can't be had. */
export async function getCourseExpire(courses: { courseId: Id }[]) {
  if (!userCache.getUserInfo()) return null
  const path = (isServedByNewer() ? api.NewCourse : api.Course).LOAD_EXPIRE_TIME_BY_COURSE
  return request.model(path, { isNew: 'Y', courseIds: courses.map(({ courseId }) => courseId) })
}

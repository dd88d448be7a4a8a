import { expireDateOf } from '@/core/database/expiry'
import { sqlHelper } from '@/core/database/sqlHelper'
import { userCache } from '@/core/storage/userCache'

/** Learns anew until when the downloaded courses may be watched. Those without a readable answer keep their date. */
export async function refreshDownloadExpiry() {
  const courses = await sqlHelper.getDownCourses(userCache.getUserInfo()?.id ?? 0)
  if (!courses?.length) return
  const { getCourseExpire } = await import('@/features/course/courseExpire')
  const answer = await getCourseExpire(courses.map(({ courseId }) => ({ courseId: String(courseId) })))
  const dates = new Map(answer?.map(({ courseId, expireTime }) => [String(courseId), expireDateOf(expireTime)]))
  for (const course of courses) {
    const expireDate = dates.get(String(course.courseId))
    if (expireDate === undefined) continue
    // Its chapters may have been saved anew since; a save without any keeps them.
    await sqlHelper.saveDownCourse({ ...course, expireDate, chapterJson: '', liveChapterJson: '' })
  }
}

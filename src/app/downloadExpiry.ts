import { sqlHelper } from '@/core/database/sqlHelper'
import { time } from '@/core/formats/time'
import { userCache } from '@/core/storage/userCache'

/** Learns anew until when the downloaded courses may be watched. Those that the answer doesn't name keep their date. */
export async function refreshDownloadExpiry() {
  const courses = await sqlHelper.getDownCourses(userCache.getUserInfo()?.id ?? 0)
  if (!courses?.length) return
  const { courseHelper } = await import('@/features/course/courseHelper')
  const answer = await courseHelper.getCourseExpire(courses.map(({ courseId }) => ({ courseId: String(courseId) })))
  const dates = new Map(answer?.map(({ courseId, expireTime }) => [String(courseId), toMilliseconds(expireTime)]))
  for (const course of courses) {
    const expireDate = dates.get(String(course.courseId))
    // Its chapters may have been saved anew since; a save without any keeps them.
    const dated = { ...course, expireDate, chapterJson: '', liveChapterJson: '' }
    if (expireDate !== undefined) await sqlHelper.saveDownCourse(dated)
  }
}

/** Empty when there is no end. */
const toMilliseconds = (text?: string) => (text ? String(time.readDate(text).getTime()) : '')

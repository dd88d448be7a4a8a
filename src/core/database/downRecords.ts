import type { SqlValue } from '@/kit/data/database'
import { isServedByNewer } from '@/core/edition/generations'
import { openDB } from './sqlDatabase'
import { deleteRows, insertRows, readRows, updateRows, type Fields, type Match } from './sqlRows'
import type { DownCourseRow, DownStatus, DownVideoRow } from './sqlTables'

type CourseFields = Fields<'t_down_course'>
type VideoFields = Fields<'t_down_video'>

const now = () => String(Date.now())

// Courses. A record without a course id is no record.

const courseDetails = (course: CourseFields) => ({
  name: course.name,
  imgUrl: course.imgUrl ?? '',
  classifyId: course.classifyId ?? '',
  expireDate: course.expireDate ?? '',
  liveChapterJson: course.liveChapterJson ?? '',
  chapterJson: course.chapterJson ?? '',
})

export async function insertDownCourse(course?: CourseFields) {
  if (!course?.courseId) return undefined
  const { courseId, userId } = course
  return insertRows('t_down_course', { courseId, userId, ...courseDetails(course) })
}

export async function updateDownCourse(course?: CourseFields) {
  if (!course?.courseId) return undefined
  const { courseId, userId } = course
  return updateRows('t_down_course', { courseId, userId }, courseDetails(course))
}

/** Keeps the stored chapter trees when the record brings none; all else becomes what the record says. */
export async function saveDownCourse(course: CourseFields) {
  if (!(await openDB())) return false
  const stored = await getDownCourse(course.courseId, course.userId)
  if (!stored.courseId) return insertDownCourse(course)
  course.liveChapterJson ||= stored.liveChapterJson
  course.chapterJson ||= stored.chapterJson
  return updateDownCourse(course)
}

export async function getDownCourse(courseId: SqlValue, userId: SqlValue): Promise<Partial<DownCourseRow>> {
  if (!(await openDB())) return {}
  return (await readRows('t_down_course', { courseId, userId }))?.[0] ?? {}
}

export async function getDownCourses(userId: SqlValue) {
  return (await openDB()) ? readRows('t_down_course', { userId }) : []
}

// Videos. One that the learner removed stays as a marked row until its file is purged, and may be downloaded anew
// beside it; all but the purge see live rows only.

const live = "and downStatus is not 'delete'"

const videoKey = ({ vid, userId, chapterId }: VideoFields) => ({ vid, userId, chapterId })

const videoState = (video: VideoFields) => ({
  title: video.title ?? '',
  duration: video.duration ?? 0,
  fileSize: video.fileSize ?? 0,
  progress: video.progress ?? 0,
  downStatus: video.downStatus ?? '',
  savePath: video.savePath ?? '',
  updateDate: now(),
})

/** Only Tencent's downloader takes new videos; the record is told so. */
function newVideo(video: VideoFields) {
  video.videoType = 'TXY'
  const state = videoState(video)
  return {
    ...videoKey(video),
    ...state,
    videoType: video.videoType,
    courseId: video.courseId,
    courseName: video.courseName ?? '',
    chapterName: video.chapterName ?? '',
    videoId: video.videoId ?? '',
    isTxLive: video.isTxLive ?? '',
    subtitlePath: video.subtitlePath ?? '',
    isNew: isServedByNewer() ? 'Y' : '',
    addDate: state.updateDate,
  }
}

export async function insertDownVideo(...videos: VideoFields[]) {
  const rows = videos.filter((video) => video?.vid).map(newVideo)
  return rows.length ? insertRows('t_down_video', ...rows) : undefined
}

/** Needs the database open, as the subtitle does: whoever calls it from outside a save opens it in the same task. */
export async function updateDownVideo(video?: VideoFields) {
  if (!video?.vid) return undefined
  return updateRows('t_down_video', videoKey(video), videoState(video), live)
}

export async function updateDownVideoSubtitle(vid: string, userId: SqlValue, chapterId: SqlValue, path?: string) {
  if (!vid) return undefined
  const changes = { subtitlePath: path ?? '', updateDate: now() }
  return updateRows('t_down_video', { vid, userId, chapterId }, changes, live)
}

export async function saveDownVideo(video: VideoFields) {
  if (!(await openDB())) return false
  const stored = await getDownVideo(video.vid, video.userId, video.chapterId)
  return stored.vid ? updateDownVideo(video) : insertDownVideo(video)
}

/** Forgets a video that was marked as removed; a live row stays. */
export async function deleteDownVideo(video: VideoFields) {
  return (await openDB()) && deleteRows('t_down_video', { ...videoKey(video), downStatus: 'delete' })
}

async function markDeleted(match: Match<'t_down_video'>) {
  return (await openDB()) && updateRows('t_down_video', match, { downStatus: 'delete', updateDate: now() }, live)
}

export const deleteDownVideos = (userId: SqlValue, vids: string[]) => markDeleted({ userId, vid: vids })
export const deleteDownVideosByCourseId = (userId: SqlValue, courseId: SqlValue, vids: string[]) =>
  markDeleted({ userId, courseId, vid: vids })
export const deleteCourseDownVideos = (userId: SqlValue, courseIds: SqlValue[]) =>
  markDeleted({ userId, courseId: courseIds })

async function liveVideos(match: Match<'t_down_video'>) {
  return (await openDB()) ? readRows('t_down_video', match, `${live} order by rowid`) : []
}

async function firstLiveVideo(match: Match<'t_down_video'>): Promise<Partial<DownVideoRow>> {
  return (await liveVideos(match))?.[0] ?? {}
}

export const getDownVideo = (vid: SqlValue, userId: SqlValue, chapterId: SqlValue) =>
  firstLiveVideo({ vid, userId, chapterId })
export const getSameDownVideo = (vid: SqlValue, userId: SqlValue) => firstLiveVideo({ vid, userId })
export const getDownVideoByType = (vid: SqlValue, userId: SqlValue, videoType: string) =>
  firstLiveVideo({ vid, userId, videoType })

export const getDownVideos = (userId: SqlValue) => liveVideos({ userId })
export const getDownVideosByCourseId = (userId: SqlValue, courseId: SqlValue) => liveVideos({ userId, courseId })
export const getDownVideosByCourseIds = (userId: SqlValue, courseIds: SqlValue[]) =>
  liveVideos({ userId, courseId: courseIds })

/** Rows marked as removed included. */
export async function getAllDownVideos(userId: SqlValue) {
  return (await openDB()) ? readRows('t_down_video', { userId }) : []
}

/**
 * The next videos in a status. Waiting ones come furthest first, then longest untouched; removed ones only once they
 * have been so for a day.
 */
export async function getDownVideosByStatus(userId: SqlValue, downStatus: DownStatus, limit: number) {
  if (!(await openDB())) return []
  const match = { userId, downStatus }
  if (downStatus === 'ready') {
    return readRows('t_down_video', match, 'order by progress desc, updateDate, rowid limit ?', [limit])
  }
  if (downStatus === 'delete') {
    const dayAgo = new Date()
    dayAgo.setDate(dayAgo.getDate() - 1)
    const values = [String(dayAgo.getTime()), limit]
    return readRows('t_down_video', match, 'and updateDate < ? order by rowid limit ?', values)
  }
  return readRows('t_down_video', match, 'order by rowid limit ?', [limit])
}

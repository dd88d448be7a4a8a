import { hasEnded } from '@/core/database/expiry'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { Fields } from '@/core/database/sqlRows'
import type { DownCourseRow, DownStatus, DownVideoRow } from '@/core/database/sqlTables'
import type { Id } from '@/core/requests/calls'
import { userCache } from '@/core/storage/userCache'

export type DownCourse = DownCourseRow
export type DownVideo = DownVideoRow
export type VideoFields = Fields<'t_down_video'>

/** Downloads belong to the learner who is logged in, and to 0 while nobody is. */
export const ownerId = () => userCache.getUserInfo()?.id ?? 0

export const own = <Row extends object>(row: Row) => Object.assign(row, { userId: ownerId() })
export const listed = async <Rows extends unknown[]>(rows: Promise<Rows | null>): Promise<Rows[number][]> =>
  (await rows) ?? []
export const found = async (row: Promise<Partial<DownVideo>>) =>
  (await row).vid ? (row as Promise<DownVideo>) : undefined

/** The learner's downloaded courses and videos. A deleted video is only marked, until `downDelete` removes it. */
export const downHelper = {
  /** A tree that the record lacks stays as it is stored. */
  saveDownCourse: (course: Fields<'t_down_course'>) => sqlHelper.saveDownCourse(own(course)),

  /** An empty record where there is none, or where the access has ended. */
  async getDownCourse(courseId: Id): Promise<Partial<DownCourse>> {
    const course = await sqlHelper.getDownCourse(courseId, ownerId())
    return hasEnded(course) ? {} : course
  },

  /** Also those whose access has ended. */
  getDownCourses: () => listed(sqlHelper.getDownCourses(ownerId())),

  /**
   * Saves those whose video the course doesn't have yet, which another tab may have added. Says whether it worked;
   * nothing where none was new.
   */
  addDownVideos: (courseId: Id, videos: VideoFields[]) =>
    sqlHelper.task(async (sql) => {
      const stored = await sql.getDownVideosByCourseId(ownerId(), courseId)
      const known = new Set<unknown>(stored?.map(({ vid }) => vid))
      const added = videos.filter(({ vid }) => !known.has(vid) && known.add(vid))
      return sql.insertDownVideo(...added.map(own))
    }),

  /**
   * Changes a record as it is stored by now, so that nothing that was read earlier undoes a pause or a deletion.
   * Gives the changed record; none where it is gone or `change` gives nothing.
   */
  changeDownVideo: (
    { vid, userId, chapterId }: DownVideo,
    change: (stored: DownVideo) => Partial<DownVideo> | undefined,
  ) =>
    sqlHelper.task(async (sql) => {
      const stored = await found(sql.getDownVideo(vid, userId, chapterId))
      const changes = stored && change(stored)
      if (!changes) return undefined
      const changed: DownVideo = { ...stored, ...changes }
      return (await sql.updateDownVideo(changed)) ? changed : undefined
    }),

  /** Removes a marked record for good. */
  deleteDownVideo: (video: VideoFields) => sqlHelper.deleteDownVideo(own(video)),

  /** Marks these videos in one course, or with 0 in all. */
  deleteDownVideos: (courseId: number, vids: string[]) =>
    courseId > 0
      ? sqlHelper.deleteDownVideosByCourseId(ownerId(), courseId, vids)
      : sqlHelper.deleteDownVideos(ownerId(), vids),

  deleteCourseDownVideos: (courseIds: Id[]) => sqlHelper.deleteCourseDownVideos(ownerId(), courseIds),

  getDownVideosByCourseId: (courseId: Id) => listed(sqlHelper.getDownVideosByCourseId(ownerId(), courseId)),
  getDownVideos: () => listed(sqlHelper.getDownVideos(ownerId())),
  /** Also the marked ones. */
  getAllDownVideos: () => listed(sqlHelper.getAllDownVideos(ownerId())),

  getDowningVideos: (courseId: number): Promise<DownVideo[]> =>
    courseId > 0 ? downHelper.getDownVideosByCourseId(courseId) : downHelper.getDownVideos(),

  getDownVideosByStatus: (status: DownStatus, limit: number) =>
    listed(sqlHelper.getDownVideosByStatus(ownerId(), status, limit)),

  getDownVideoByType: (vid: string, videoType: string) =>
    found(sqlHelper.getDownVideoByType(vid, ownerId(), videoType)),

  existSameDownVideo: async ({ vid, userId }: VideoFields) => !!(await found(sqlHelper.getSameDownVideo(vid, userId))),
}

/*
 * Extends the downloads helper with video calls to the local database, passing records through
 * `own` before they are written and lookups through `listed` or `found`.
 */
import { sqlHelper } from '@/core/database/sqlHelper'
import type { Id } from '@/core/requests/calls'
import { downHelper as ours, found, listed, own, ownerId, type VideoFields } from '@/features/downloads/downHelper'

export const downHelper = {
  ...ours,

  saveDownVideo: (video: VideoFields) => sqlHelper.saveDownVideo(own(video)),

  /** Tells whether all were saved. */
  async saveDownVideos(videos: VideoFields[]) {
    // The saves start together, and one that rejects rejects the whole call; an empty list gives
    // true.
    const saved = await Promise.all(videos.map((video) => sqlHelper.saveDownVideo(own(video))))
    return saved.every(Boolean)
  },

  updateDownVideo(video: VideoFields) {
    // The result is dropped and `video` itself is written below, so this call counts only for what
    // it does to that object.
    own(video)
    // If the database does not open, the update is skipped and the falsy answer of `openDB` is the
    // result.
    return sqlHelper.task(async (sql) => (await sql.openDB()) && sql.updateDownVideo(video))
  },

  getDownVideosByCourseIds: (courseIds: Id[]) => listed(sqlHelper.getDownVideosByCourseIds(ownerId(), courseIds)),

  getDownVideo: (vid: string, chapterId: Id) => found(sqlHelper.getDownVideo(vid, ownerId(), chapterId)),
}

import { steadyNow } from '@/kit/base/clock'
import { sqlHelper } from '@/core/database/sqlHelper'
import { time } from '@/core/formats/time'
import type { Id } from '@/core/requests/calls'
import { watchLogs } from './sending'
import { useOfflinePlayRecordStore } from './waiting'
import type { Span } from './watchLog'

interface Watched {
  courseId: Id
  courseItemId: Id
  videoId?: Id
  isTxLive?: boolean
}

/**
 * The watch logs of downloaded videos. Each goes into the table first, so that the service always meets a stretch as
 * the same row; where the table misses it, it waits beside. They are uploaded at once, until that has failed.
 */
export function offlineLog() {
  let uploadsAtOnce = true

  return async ({ courseId, courseItemId, videoId, isTxLive }: Watched, span: Span) => {
    const { uid, since, duration, watchPoint, viewPoint, isLast } = span
    if (!uid) return
    const row = {
      uid,
      courseId: Number(courseId),
      chapterId: Number(courseItemId),
      courseItemId: Number(courseItemId),
      videoId: Number(videoId) || 0,
      watchPoint,
      duration,
      viewpoint: `${viewPoint},`,
      startTime: time.formatDateTime(new Date(since)),
      endTime: time.formatDateTime(new Date(steadyNow())),
      isClick: isTxLive ? 'Y' : 'N',
    }
    // At the app's end the table would no longer be saved.
    if (isLast || !(await sqlHelper.insertLookRecord({ ...row }))) useOfflinePlayRecordStore().lastLooks.push(row)
    if (!isLast && uploadsAtOnce) uploadsAtOnce = !(await watchLogs.uploadLookRecords())
  }
}

import { steadyNow } from '@/kit/base/clock'
import { sqlHelper } from '@/core/database/sqlHelper'
import { time } from '@/core/formats/time'
import type { Id } from '@/core/requests/calls'
import { watchLogs } from './sending'
import { useOfflinePlayRecordStore } from './waiting'
import type { Span } from './watchClock'

interface Watched {
  uid: number
  courseId: Id
  courseItemId: Id
  videoId?: Id
  isTxLive?: boolean
}

const rowOf = ({ uid, courseId, courseItemId, videoId, isTxLive }: Watched, span: Span) => ({
  uid,
  courseId: Number(courseId),
  chapterId: Number(courseItemId),
  courseItemId: Number(courseItemId),
  videoId: Number(videoId) || 0,
  watchPoint: span.watchPoint,
  duration: span.duration,
  viewpoint: `${span.viewPoint},`,
  startTime: time.formatDateTime(new Date(span.since)),
  endTime: time.formatDateTime(new Date(steadyNow())),
  isClick: isTxLive ? 'Y' : 'N',
})

/**
 * The watch logs of downloaded videos. Each goes into the table first, so that the service always meets a stretch as
 * the same row. They are uploaded at once, until that has failed.
 */
export function offlineLog() {
  let uploadsAtOnce = true

  return {
    async write(watched: Watched, span: Span) {
      await sqlHelper.insertLookRecord(rowOf(watched, span))
      const failure = uploadsAtOnce && (await watchLogs.uploadLookRecords())
      if (failure) uploadsAtOnce = false
    },

    /** For the moment when the app ends, and the table would no longer be saved. */
    keepForLater: (watched: Watched, span: Span) => useOfflinePlayRecordStore().lastLooks.push(rowOf(watched, span)),
  }
}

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
 * the same row; on a phone without room for it, it waits beside the table. They are uploaded at once, until that has
 * failed.
 */
export function offlineLog() {
  let uploadsAtOnce = true
  const keepBeside = (row: ReturnType<typeof rowOf>) => useOfflinePlayRecordStore().lastLooks.push(row)

  return {
    async write(watched: Watched, span: Span) {
      const row = rowOf(watched, span)
      if (!(await sqlHelper.insertLookRecord({ ...row }))) keepBeside(row)
      const failure = uploadsAtOnce && (await watchLogs.uploadLookRecords())
      if (failure) uploadsAtOnce = false
    },

    /** For the moment when the app ends, and the table would no longer be saved. */
    keepForLater: (watched: Watched, span: Span) => keepBeside(rowOf(watched, span)),
  }
}

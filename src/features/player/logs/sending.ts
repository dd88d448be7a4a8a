import { steadyNow } from '@/kit/base/clock'
import { taskQueue } from '@/kit/base/queue'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { Fields } from '@/core/database/sqlRows'
import { isServedByNewer } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { OlderWatchLog, WatchLog } from '@/features/course/calls'
import { isOwn, postLog, useOfflinePlayRecordStore } from './waiting'
import type { Span } from './watchLog'

type Log = WatchLog & Partial<OlderWatchLog & Span>

const inTurn = taskQueue()

/** Brings the seconds that were watched to the service. */
export const watchLogs = {
  /** Sends what was watched of a lesson, or of a replay. */
  logResourcesRefresh(log: Log, isTxLive = false) {
    if (!isTxLive) return send(log, api.NewCourse.VIDEOLOG_ADD)
    return isServedByNewer()
      ? send(log, api.NewCourse.ZHIBO_LOG_CLICKADD)
      : watchLogs.logOlder(log, api.Course.ZHIBO_LOGREFRESH)
  },

  /** The older services have names of their own for the record. */
  logOlder: (log: Log, url: typeof api.Course.SHIPIN_LOGREFRESH | typeof api.Course.ZHIBO_LOGREFRESH) =>
    send({ ...log, logId: log.recordId, detailLogId: log.recordDetailId }, url),

  /** What the learner has watched offline and the service doesn't know yet. */
  getLookVideos: async () => (await sqlHelper.getLookRecordById(userCache.getUserInfo()?.id ?? 0)) ?? [],

  /** Uploads these records, and gives the answer where that fails. */
  uploadLookRecords: () => inTurn(uploadOwn),

  async offlineVideoSave() {
    const failure = await watchLogs.uploadLookRecords()
    if (failure) layer.info(failure.resultMsg)
  },

  /** Sends all that could not be sent when it was watched, online and offline. */
  uploadWaiting() {
    void useOfflinePlayRecordStore().pushVideoStreaming()
    void watchLogs.offlineVideoSave()
  },
}

/** A log that can't go out waits for its learner; the first that arrives brings the others along. */
async function send({ since: _since, isLast, ...log }: Log, url: string) {
  if (!Number(log.recordId) || !Number(log.recordDetailId)) return undefined
  const store = useOfflinePlayRecordStore()
  const waiting = { uid: userCache.getUserInfo()?.id, ...log, endTime: steadyNow(), url }
  const keep = () => store.setVideoStreaming(waiting)
  if (isLast || !isOwn(waiting)) return keep()
  // The end of the app cuts the call off, and nobody learns whether it arrived.
  addEventListener('pagehide', keep)
  const hasArrived = await postLog(waiting)
  removeEventListener('pagehide', keep)
  if (hasArrived) void store.pushVideoStreaming()
  else keep()
}

function postLookRecords(rows: Fields<'t_look_record'>[]) {
  const text = JSON.stringify(rows)
  return isServedByNewer()
    ? request.post(api.NewCourse.OFFLINE_VIDEOSAVE, { log: text, useDuration: 'Y' })
    : request.post(api.Course.OFFLINE_VIDEOSAVE, { logs: text })
}

async function uploadOwn() {
  const store = useOfflinePlayRecordStore()
  // Another learner may have come while the table was read.
  const rows = (await watchLogs.getLookVideos()).filter(isOwn)
  const beside = store.lastLooks.filter(isOwn)
  if (!rows.length && !beside.length) return undefined
  const answer = await postLookRecords([...rows, ...beside])
  if (answer.resultCode !== 'SUCCESS') return answer
  const sent = new Set(beside.map(({ startTime }) => startTime))
  store.lastLooks = store.lastLooks.filter(({ startTime }) => !sent.has(startTime))
  await sqlHelper.deleteSentLookRecords(rows)
  return undefined
}

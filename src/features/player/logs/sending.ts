import { steadyNow } from '@/kit/base/clock'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { LookRecordRow } from '@/core/database/sqlTables'
import { isServedByNewer } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { WatchLog } from '@/features/course/calls'
import { underWay } from './underWay'
import { isPresentLearner, useOfflinePlayRecordStore } from './waiting'
import { onAppEnd } from './watchClock'

let upload: Promise<Envelope | undefined> | undefined

/** Brings the seconds that were watched to the service. */
export const watchLogs = {
  /**
   * Sends one log of the learner `uid`, and tells whether it arrived. One that didn't waits in the queue, unless it is
   * a replay's; so does one whose learner has logged out meanwhile.
   */
  async logResourcesRefresh(log: WatchLog, isTxLive = false, uid = userCache.getUserInfo()?.id) {
    const { url, fields } = callFor({ ...log, endTime: steadyNow() }, isTxLive)
    const keep = () => useOfflinePlayRecordStore().setVideoStreaming({ ...fields, url, uid })
    // The end of the app cuts the call off, and nobody learns whether it arrived.
    const stopListening = onAppEnd(keep)
    const answer = isPresentLearner(uid) ? await underWay.add(request.post(url, { ...fields })) : undefined
    stopListening()
    const hasArrived = answer?.resultCode === 'SUCCESS'
    if (!hasArrived && !isTxLive) keep()
    return hasArrived
  },

  /** For the moment when the app ends and no call would get out: the log goes at the next start. */
  keepForLater(log: WatchLog, isTxLive: boolean, uid?: number) {
    const { url, fields } = callFor({ ...log, endTime: steadyNow() }, isTxLive)
    useOfflinePlayRecordStore().setVideoStreaming({ ...fields, url, uid })
  },

  /** What the learner has watched offline and the service doesn't know yet. */
  getLookVideos: async () => (await sqlHelper.getLookRecordById(userCache.getUserInfo()?.id ?? 0)) ?? [],

  /** Uploads these records, and gives the answer where that fails. An upload that is under way is joined. */
  uploadLookRecords: () => (upload ??= uploadUntilNoneIsLeft().finally(() => (upload = undefined))),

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

function callFor(log: Required<WatchLog>, isTxLive: boolean): { url: string; fields: Required<WatchLog> } {
  if (!isTxLive) return { url: api.NewCourse.VIDEOLOG_ADD, fields: log }
  if (isServedByNewer()) return { url: api.NewCourse.ZHIBO_LOG_CLICKADD, fields: log }
  const fields = { ...log, logId: log.recordId, detailLogId: log.recordDetailId }
  return { url: api.Course.ZHIBO_LOGREFRESH, fields }
}

function postLookRecords(rows: LookRecordRow[]) {
  const text = JSON.stringify(rows)
  return isServedByNewer()
    ? request.post(api.NewCourse.OFFLINE_VIDEOSAVE, { log: text, useDuration: 'Y' })
    : request.post(api.Course.OFFLINE_VIDEOSAVE, { logs: text })
}

async function uploadUntilNoneIsLeft() {
  for (const row of useOfflinePlayRecordStore().lastLooks.splice(0)) await sqlHelper.insertLookRecord(row)
  while (userCache.isLoginSync()) {
    const rows = await watchLogs.getLookVideos()
    if (!rows.length || !isPresentLearner(rows[0]!.uid!)) return
    const answer = await postLookRecords(rows)
    if (answer.resultCode !== 'SUCCESS') return answer
    if (!(await sqlHelper.deleteSentLookRecords(rows))) return
  }
}

import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { LookRecordRow } from '@/core/database/sqlTables'
import { isNewSystem } from '@/core/exam/family'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { WatchLog } from '@/features/course/calls'
import { isPresentLearner, useOfflinePlayRecordStore } from './offlinePlayRecord'

let upload: Promise<void> | undefined

/** Brings the seconds that were watched to the service. */
export const watchLogs = {
  /**
   * Sends one log of the learner `uid`, and tells whether it arrived. One that didn't waits in the queue, unless it is
   * a replay's; so does one whose learner has logged out meanwhile.
   */
  async logResourcesRefresh(log: WatchLog, isTxLive = false, uid = userCache.getUserInfo()?.id) {
    const endTime = Date.now()
    const { url, fields } = callFor(log, isTxLive)
    const hasArrived = isPresentLearner(uid) && (await request.post(url, { ...fields })).resultCode === 'SUCCESS'
    if (!hasArrived && !isTxLive) useOfflinePlayRecordStore().setVideoStreaming({ ...log, endTime, url, uid })
    return hasArrived
  },

  /** For the moment when the app ends and no call would get out: the log goes at the next start. */
  keepForLater(log: WatchLog, isTxLive: boolean, uid?: number) {
    const { url, fields } = callFor(log, isTxLive)
    useOfflinePlayRecordStore().setVideoStreaming({ ...fields, endTime: Date.now(), url, uid })
  },

  /** What the learner has watched offline and the service doesn't know yet. */
  getLookVideos: async () => (await sqlHelper.getLookRecordById(userCache.getUserInfo()?.id ?? 0)) ?? [],

  /** Uploads these records. An upload that is under way is joined, or its seconds would count twice. */
  offlineVideoSave: () => (upload ??= uploadLookRecords().finally(() => (upload = undefined))),

  /** Sends all that could not be sent when it was watched, online and offline. */
  uploadWaiting() {
    void useOfflinePlayRecordStore().pushVideoStreaming()
    void watchLogs.offlineVideoSave()
  },

  postLookRecords(rows: Partial<LookRecordRow>[]) {
    const text = JSON.stringify(rows)
    return isNewSystem()
      ? request.post(api.NewCourse.OFFLINE_VIDEOSAVE, { log: text, useDuration: 'Y' })
      : request.post(api.Course.OFFLINE_VIDEOSAVE, { logs: text })
  },
}

function callFor(log: WatchLog, isTxLive: boolean): { url: string; fields: WatchLog } {
  if (!isTxLive) return { url: api.NewCourse.VIDEOLOG_ADD, fields: log }
  if (isNewSystem()) return { url: api.NewCourse.ZHIBO_LOG_CLICKADD, fields: log }
  const fields = { ...log, logId: log.recordId, detailLogId: log.recordDetailId }
  return { url: api.Course.ZHIBO_LOGREFRESH, fields }
}

async function uploadLookRecords() {
  if (!userCache.isLoginSync()) return
  const rows = await watchLogs.getLookVideos()
  if (!rows.length || !isPresentLearner(rows[0]!.uid!)) return
  const { resultCode, resultMsg } = await watchLogs.postLookRecords(rows)
  if (resultCode === 'SUCCESS') await sqlHelper.deleteSentLookRecords(rows)
  else layer.info(resultMsg)
}

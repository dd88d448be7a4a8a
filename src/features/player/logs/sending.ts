import { steadyNow } from '@/kit/base/clock'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { Fields } from '@/core/database/sqlRows'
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
   * Sends one log of the learner `uid`, and tells whether it arrived. One that didn't waits in the queue; so does one
   * whose learner has logged out meanwhile.
   */
  logResourcesRefresh: (log: WatchLog, isTxLive = false, uid = userCache.getUserInfo()?.id) =>
    send(callFor(log, isTxLive), uid),

  /** For the moment when the app ends and no call would get out: the log goes at the next start. */
  keepForLater: (log: WatchLog, isTxLive: boolean, uid?: number) => keep(callFor(log, isTxLive), uid),

  // The older play page names the service itself.

  logOlder: (log: WatchLog, path: OlderPath, uid?: number) => send(olderCall(log, path), uid),

  keepOlder: (log: WatchLog, path: OlderPath, uid?: number) => keep(olderCall(log, path), uid),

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

interface LogCall {
  url: string
  fields: Required<WatchLog>
}

type OlderPath = typeof api.Course.SHIPIN_LOGREFRESH | typeof api.Course.ZHIBO_LOGREFRESH

function callFor(log: WatchLog, isTxLive: boolean): LogCall {
  const fields = { ...log, endTime: steadyNow() }
  if (!isTxLive) return { url: api.NewCourse.VIDEOLOG_ADD, fields }
  if (isServedByNewer()) return { url: api.NewCourse.ZHIBO_LOG_CLICKADD, fields }
  return olderCall(log, api.Course.ZHIBO_LOGREFRESH)
}

function olderCall(log: WatchLog, url: OlderPath): LogCall {
  const fields = { ...log, endTime: steadyNow(), logId: log.recordId, detailLogId: log.recordDetailId }
  return { url, fields }
}

const keep = ({ url, fields }: LogCall, uid?: number) =>
  useOfflinePlayRecordStore().setVideoStreaming({ ...fields, url, uid })

async function send(call: LogCall, uid?: number) {
  // The end of the app cuts the call off, and nobody learns whether it arrived.
  const stopListening = onAppEnd(() => keep(call, uid))
  const answer = isPresentLearner(uid) ? await underWay.add(request.post(call.url, { ...call.fields })) : undefined
  stopListening()
  const hasArrived = answer?.resultCode === 'SUCCESS'
  if (!hasArrived) keep(call, uid)
  return hasArrived
}

function postLookRecords(rows: Fields<'t_look_record'>[]) {
  const text = JSON.stringify(rows)
  return isServedByNewer()
    ? request.post(api.NewCourse.OFFLINE_VIDEOSAVE, { log: text, useDuration: 'Y' })
    : request.post(api.Course.OFFLINE_VIDEOSAVE, { logs: text })
}

async function uploadUntilNoneIsLeft() {
  const store = useOfflinePlayRecordStore()
  while (userCache.isLoginSync()) {
    const rows = await watchLogs.getLookVideos()
    const beside = store.ownLastLooks()
    if (!rows.length && !beside.length) return
    if (rows.length && !isPresentLearner(rows[0]!.uid!)) return
    const answer = await postLookRecords([...rows, ...beside])
    if (answer.resultCode !== 'SUCCESS') return answer
    store.forgetLastLooks(beside)
    if (!(await sqlHelper.deleteSentLookRecords(rows))) return
  }
}

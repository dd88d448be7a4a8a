import { defineStore } from 'pinia'
import type { Fields } from '@/core/database/sqlRows'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { WatchLog } from '@/features/course/calls'
import { underWay } from './underWay'

export interface QueuedLog extends WatchLog {
  /** When it was made, in milliseconds. */
  endTime: number
  url: string
  /** Who watched. It isn't sent, and logs of earlier releases lack it. */
  uid?: number
}

export interface ResumePoint {
  vid: string
  watchPoint: number
  /** Who watched. Points of earlier releases lack it. */
  uid?: number
}

/** Whether something of this learner may go out under the present login. */
export const isPresentLearner = (uid?: number) => !uid || uid === userCache.getUserInfo()?.id

let flush: Promise<void> | undefined

/** Where downloaded videos were left, and the watch logs that the service has yet to accept. */
export const useOfflinePlayRecordStore = defineStore('offlinePlayRecord', {
  persist: true,
  state: () => ({
    items: [] as ResumePoint[],
    videoStreaming: [] as QueuedLog[],
    /** Offline logs that the table has missed: the app ended, or the phone was full. */
    lastLooks: [] as Fields<'t_look_record'>[],
  }),
  actions: {
    addItem(point: ResumePoint) {
      const own = { ...point, uid: userCache.getUserInfo()?.id }
      const known = this.items.find(({ vid, uid }) => vid === point.vid && isPresentLearner(uid))
      if (known) Object.assign(known, own)
      else this.items.push(own)
    },
    /** Where the present learner left a video, in seconds. */
    pointOf(vid?: string | null) {
      return this.items.find((point) => point.vid === vid && isPresentLearner(point.uid))?.watchPoint ?? 0
    },
    ownLastLooks() {
      return this.lastLooks.filter(({ uid }) => isPresentLearner(Number(uid)))
    },
    /** The list is looked up anew, since another tab may have changed it. */
    forgetLastLooks(sent: Fields<'t_look_record'>[]) {
      const texts = new Set(sent.map((row) => JSON.stringify(row)))
      this.lastLooks = this.lastLooks.filter((row) => !texts.has(JSON.stringify(row)))
    },
    setVideoStreaming(log: QueuedLog) {
      this.videoStreaming.push(log)
    },
    /** Sends the present learner's logs, oldest first, until one fails. A flush that is under way is joined. */
    pushVideoStreaming() {
      return (flush ??= sendInTurn(this).finally(() => (flush = undefined)))
    },
  },
})

/** The list is looked up at each turn, since another tab may have changed it. */
async function sendInTurn(store: { videoStreaming: QueuedLog[] }) {
  while (userCache.isLoginSync()) {
    const log = store.videoStreaming.find(({ uid }) => isPresentLearner(uid))
    if (!log) return
    const { url, uid: _owner, ...fields } = log
    const { resultCode } = await underWay.add(request.post(url, fields))
    if (resultCode !== 'SUCCESS') return
    // The older play page may log one moment to both services.
    const isSent = (each: QueuedLog) =>
      each.endTime === log.endTime && each.recordId === log.recordId && each.url === url
    store.videoStreaming = store.videoStreaming.filter((each) => !isSent(each))
  }
}

import { defineStore } from 'pinia'
import { taskQueue } from '@/kit/base/queue'
import type { Fields } from '@/core/database/sqlRows'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { WatchLog } from '@/features/course/calls'
import { underWay } from './underWay'

/** Who watched. It isn't sent, and what earlier releases have kept lacks it. */
interface Owned {
  uid?: number
}

export interface QueuedLog extends WatchLog, Owned {
  /** When it was made, in milliseconds. */
  endTime: number
  url: string
}

export interface ResumePoint extends Owned {
  vid: string
  watchPoint: number
}

type LookRecord = Fields<'t_look_record'>

const inTurn = taskQueue()

/** Whether something may go out under the present login. */
export const isOwn = ({ uid }: Owned | LookRecord) => !uid || uid === userCache.getUserInfo()?.id

/** Where downloaded videos were left, and the watch logs that the service has yet to accept. */
export const useOfflinePlayRecordStore = defineStore('offlinePlayRecord', {
  persist: true,
  state: () => ({
    items: [] as ResumePoint[],
    videoStreaming: [] as QueuedLog[],
    /** Offline logs that the table has missed: the app ended, or the phone was full. */
    lastLooks: [] as LookRecord[],
  }),
  actions: {
    addItem(point: ResumePoint) {
      const own = { ...point, uid: userCache.getUserInfo()?.id }
      const known = this.items.find((item) => item.vid === point.vid && isOwn(item))
      if (known) Object.assign(known, own)
      else this.items.push(own)
    },
    /** Where the present learner left a video, in seconds. */
    pointOf(vid?: string | null) {
      return this.items.find((point) => point.vid === vid && isOwn(point))?.watchPoint ?? 0
    },
    setVideoStreaming(log: QueuedLog) {
      this.videoStreaming.push(log)
    },
    /** Sends the present learner's logs, oldest first, until one fails. */
    pushVideoStreaming() {
      return inTurn(() => sendOldest(this))
    },
  },
})

/** Tells whether the log has arrived. */
export async function postLog({ url, uid: _owner, ...fields }: QueuedLog) {
  const { resultCode } = await underWay.add(request.post(url, fields))
  return resultCode === 'SUCCESS'
}

async function sendOldest(store: { videoStreaming: QueuedLog[] }): Promise<void> {
  const log = store.videoStreaming.find(isOwn)
  if (!log || !(await postLog(log))) return undefined
  // Another tab may have changed the list meanwhile, and the older play page may log one moment to both services.
  store.videoStreaming = store.videoStreaming.filter(({ endTime, url }) => endTime !== log.endTime || url !== log.url)
  return sendOldest(store)
}

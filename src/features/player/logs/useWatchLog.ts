import { nextTick, onBeforeUnmount, onScopeDispose, reactive } from 'vue'
import type { PlayState } from '@/kit/video/film'
import { isServedByNewer, useIsNewerPage } from '@/core/edition/generations'
import type { Id } from '@/core/requests/calls'
import { userCache } from '@/core/storage/userCache'
import type { ViewPoints } from '@/features/course/calls'
import { offlineLog } from './offlineLog'
import { watchLogs } from './sending'
import { useOfflinePlayRecordStore } from './waiting'
import { onAppEnd, watchClock, type Span } from './watchClock'

export interface LoggedVideo {
  vid: string
  videoId?: Id
  recordId?: Id
  recordDetailId?: Id
  viewPoints?: Partial<ViewPoints>
  offline?: boolean
  isTxLive?: boolean
}

interface Lesson {
  isAudition: boolean
  courseId: Id
  courseItemId: Id
}

type Viewing = LoggedVideo & Lesson & { uid?: number }

/** The watch logs of a lesson's player: one at every tenth second of the film, and one whenever it stops. */
export function useWatchLog(lessonNow: () => Lesson) {
  const store = useOfflinePlayRecordStore()
  /** The older play page logs by itself what the older services serve. */
  const logsOnline = useIsNewerPage() || isServedByNewer()
  const clock = watchClock()
  const offline = offlineLog()
  const watched = reactive({ viewPoint: '', totalDuration: 0 })
  /** Whose seconds the clock counts. Pages name the next lesson before they load it, so these are kept. */
  let video: Viewing | undefined
  let position = 0

  function logSpan(isLast = false) {
    if (!video || video.isAudition || !(logsOnline || video.offline)) return
    const span = clock.take(position)
    if (!span) return
    if (video.offline) logOffline(video, span, isLast)
    else void logOnline(video, span, isLast)
  }

  async function logOnline(of: Viewing, { since: _since, ...seconds }: Span, isLast: boolean) {
    const { recordId = 0, recordDetailId = 0, isTxLive = false, uid } = of
    if (!Number(recordId) || !Number(recordDetailId)) return
    const log = { recordId, recordDetailId, ...seconds }
    if (isLast) return watchLogs.keepForLater(log, isTxLive, uid)
    const hasArrived = await watchLogs.logResourcesRefresh(log, isTxLive, uid)
    if (video === of) watched.viewPoint += `,${log.viewPoint}`
    if (hasArrived) void store.pushVideoStreaming()
  }

  function logOffline({ uid, ...of }: Viewing, span: Span, isLast: boolean) {
    if (uid) void (isLast ? offline.keepForLater : offline.write)({ ...of, uid }, span)
  }

  function stop() {
    logSpan()
    clock.stop()
  }

  onBeforeUnmount(stop)
  onScopeDispose(onAppEnd(() => logSpan(true)))

  return {
    watched,
    stop,
    getCurrentPosition: () => position,

    /** Settles the former video under its own ids before the next one's are taken. */
    load(next: LoggedVideo) {
      stop()
      const loaded = (video = { ...next, ...lessonNow(), uid: userCache.getUserInfo()?.id })
      // A page may load in the very turn in which it names the lesson, before the name has reached the player.
      void nextTick(() => Object.assign(loaded, lessonNow()))
      position = 0
      watched.viewPoint = next.viewPoints?.viewPoint ?? ''
      watched.totalDuration = Number(next.viewPoints?.totalDuration) || 0
    },

    onState(state: PlayState) {
      stop()
      if (state === 'start') clock.start()
    },

    onSecond(second: number) {
      position = second
      if (second && second % 10 === 0) logSpan()
      if (video?.offline) store.addItem({ vid: video.vid, watchPoint: second })
    },
  }
}

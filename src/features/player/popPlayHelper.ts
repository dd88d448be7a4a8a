import { watch } from 'vue'
import {
  endFloating,
  setListenOnTimeUpdate,
  setListenPopPlayStatus,
  type FloatingStatus,
  type FloatingTime,
} from '@/kit/video/floating'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'
import { watchLogs } from './logs/sending'
import { onAppEnd, watchClock } from './logs/watchClock'

const clock = watchClock()
let playing: FloatingTime | undefined
let uid: number | undefined

/** Logs what the floating window plays, where no page sees it, and brings the play page back when it is closed. */
export const popPlayHelper = {
  registerListen() {
    setListenPopPlayStatus(onStatus)
    setListenOnTimeUpdate(onTimeUpdate)
    onAppEnd(() => logSpan(watchLogs.keepForLater))
    // The lesson is the learner's own: it doesn't play on for the next one.
    watch(() => useUserStore().userInfo.id, endFloating)
  },
}

/** For a page that is about to ask where a lesson goes on. Gives what to wait for, if there is anything. */
export const logFloating = () => logSpan()

function onStatus(event: FloatingStatus) {
  playing = event
  logSpan()
  clock.stop()
  if (event.type === 'close') reopenPlayPage(event)
  if (event.type !== 'start') return
  uid = userCache.getUserInfo()?.id
  clock.start()
}

function onTimeUpdate(event: FloatingTime) {
  playing = event
  if (event.position % 10 === 0) logSpan()
}

function logSpan(send: (...log: Parameters<typeof watchLogs.keepForLater>) => unknown = watchLogs.logResourcesRefresh) {
  if (!playing) return undefined
  const { recordId, recordDetailId, position, isTxLive } = playing
  const span = clock.take(position)
  if (!span || !Number(recordId)) return undefined
  const { duration, watchPoint, viewPoint } = span
  return send({ recordId, recordDetailId, duration, watchPoint, viewPoint }, isTxLive, uid)
}

function reopenPlayPage({ courseId, chapterId, position, isTxLive, videoId }: FloatingTime) {
  const query = { courseId, courseItemId: chapterId, point: position }
  if (!isServedByNewer()) return route.toUrl(link('/sub/course/main/play/playtx', { ...query, videoId }))
  route.toUrl(link('/subView/course/main/play/play', isTxLive ? { ...query, videoId } : query))
}

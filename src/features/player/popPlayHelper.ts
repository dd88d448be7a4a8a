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
import { useUserStore } from '@/core/stores/user'
import { watchLogs } from './logs/sending'
import { watchLog } from './logs/watchLog'

let playing: FloatingTime

const log = watchLog(
  () => playing.position,
  (span) => {
    const { recordId, recordDetailId, isTxLive } = playing
    return watchLogs.logResourcesRefresh({ recordId, recordDetailId, ...span }, isTxLive)
  },
)

/** Logs what the floating window plays, where no page sees it, and brings the play page back when it is closed. */
export const popPlayHelper = {
  registerListen() {
    setListenPopPlayStatus(onStatus)
    setListenOnTimeUpdate(onTimeUpdate)
    // The lesson is the learner's own: it doesn't play on for the next one.
    watch(() => useUserStore().userInfo.id, endFloating)
  },
}

/** For a page that is about to ask where a lesson goes on. Gives what to wait for, if there is anything. */
export const logFloating = log.write

function onStatus(event: FloatingStatus) {
  playing = event
  log.onState(event.type)
  if (event.type === 'close') reopenPlayPage(event)
}

function onTimeUpdate(event: FloatingTime) {
  playing = event
  if (event.position % 10 === 0) log.write()
}

function reopenPlayPage({ courseId, chapterId, position, isTxLive, videoId }: FloatingTime) {
  const query = { courseId, courseItemId: chapterId, point: position }
  if (!isServedByNewer()) return route.toUrl(link('/sub/course/main/play/playtx', { ...query, videoId }))
  route.toUrl(link('/subView/course/main/play/play', isTxLive ? { ...query, videoId } : query))
}

import { onUnload } from '@/kit/pages/page'
import type { PlayState } from '@/kit/video/film'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { underWay } from '@/features/player/logs/underWay'
import { isPresentLearner } from '@/features/player/logs/waiting'
import { watchClock } from '@/features/player/logs/watchClock'
import type { OlderLesson } from './playInfo'

/** The older watch log: at every tenth second of the film, on the plain video view every thirtieth, and at each stop. */
export function useOlderLog() {
  const clock = watchClock()
  let viewing: (OlderLesson & { uid?: number }) | undefined
  let position = 0

  function logSpan() {
    const span = clock.take(position)
    if (!span || !viewing || !isPresentLearner(viewing.uid)) return
    const { viewLogId: logId, viewLogDetailId: detailLogId, viewType } = viewing.record
    if (!logId || !detailLogId) return
    const path = viewType === 'Video' ? api.Course.SHIPIN_LOGREFRESH : api.Course.ZHIBO_LOGREFRESH
    void underWay.add(request.post(path, { logId, detailLogId, duration: span.duration, watchPoint: span.watchPoint }))
  }

  function stop() {
    logSpan()
    clock.stop()
  }

  onUnload(stop)

  return {
    /** Settles the former video under its own ids before the next one's are taken. */
    load(lesson: OlderLesson) {
      stop()
      viewing = { ...lesson, uid: userCache.getUserInfo()?.id }
      position = lesson.point
    },

    onPlayStatus(state: PlayState) {
      stop()
      if (state === 'start') clock.start()
    },

    onPositionChange(second: number) {
      if (second === position) return
      position = second
      if (second % (viewing?.engine === 'Kit' ? 30 : 10) === 0) logSpan()
    },
  }
}

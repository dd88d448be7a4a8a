import { onScopeDispose } from 'vue'
import { onUnload } from '@/kit/pages/page'
import type { PlayState } from '@/kit/video/film'
import { api } from '@/config/api'
import { userCache } from '@/core/storage/userCache'
import { watchLogs } from '@/features/player/logs/sending'
import { useOfflinePlayRecordStore } from '@/features/player/logs/waiting'
import { onAppEnd, watchClock } from '@/features/player/logs/watchClock'
import type { OlderLesson } from './playInfo'

/** The older watch log: at every tenth second of the film, on the plain video view every thirtieth, and at each stop. */
export function useOlderLog() {
  const clock = watchClock()
  let viewing: (OlderLesson & { uid?: number }) | undefined
  let position = 0

  function logSpan(isLast = false) {
    const span = clock.take(position)
    if (!span || !viewing) return
    const { uid, record } = viewing
    const { viewLogId: recordId, viewLogDetailId: recordDetailId, viewType } = record
    if (!recordId || !recordDetailId) return
    const { since: _since, ...seconds } = span
    const path = viewType === 'Video' ? api.Course.SHIPIN_LOGREFRESH : api.Course.ZHIBO_LOGREFRESH
    const log = { recordId, recordDetailId, ...seconds }
    if (isLast) watchLogs.keepOlder(log, path, uid)
    else void send(log, path, uid)
  }

  /** What a moment without network held up goes out behind the first log that arrives. */
  async function send(...log: Parameters<typeof watchLogs.logOlder>) {
    if (await watchLogs.logOlder(...log)) void useOfflinePlayRecordStore().pushVideoStreaming()
  }

  function stop() {
    logSpan()
    clock.stop()
  }

  onUnload(stop)
  onScopeDispose(onAppEnd(() => logSpan(true)))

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

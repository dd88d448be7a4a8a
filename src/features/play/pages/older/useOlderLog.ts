import { onUnload } from '@/kit/pages/page'
import { api } from '@/config/api'
import { watchLogs } from '@/features/player/logs/sending'
import { watchLog } from '@/features/player/logs/watchLog'
import type { OlderLesson } from './playInfo'

/** The older watch log: at every tenth second of the film, on the plain video view every thirtieth, and at each stop. */
export function useOlderLog() {
  let lesson: OlderLesson | undefined
  let position = 0

  const log = watchLog(
    () => position,
    (span) => {
      const { viewLogId: recordId, viewLogDetailId: recordDetailId, viewType } = lesson!.record
      const path = viewType === 'Video' ? api.Course.SHIPIN_LOGREFRESH : api.Course.ZHIBO_LOGREFRESH
      return watchLogs.logOlder({ recordId, recordDetailId, ...span }, path)
    },
  )

  onUnload(log.stop)

  return {
    load(next: OlderLesson) {
      log.stop()
      lesson = next
      position = next.point
    },

    onPlayStatus: log.onState,

    onPositionChange(second: number) {
      if (second === position) return
      position = second
      if (second % (lesson?.engine === 'Kit' ? 30 : 10) === 0) log.write()
    },
  }
}

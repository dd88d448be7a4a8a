import { onBeforeUnmount, reactive } from 'vue'
import { onUnload } from '@/kit/pages/page'
import { hideLoading } from '@/kit/ui/dialogs'
import type { FailureEvent } from '@/kit/video/players'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import { isServedByNewer, useIsNewerPage } from '@/core/edition/generations'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { offlineLog } from './logs/offlineLog'
import { watchLogs } from './logs/sending'
import { useOfflinePlayRecordStore } from './logs/waiting'
import { watchLog } from './logs/watchLog'
import type { PositionEvent, Snapshot, StatusEvent } from './players'
import type { Video } from './video'

export interface LessonProps<Node> {
  /** A trial lesson, which leaves no watch logs. */
  isAudition?: boolean
  catalogList?: Node[]
  courseItemId?: Id
  courseId?: Id
}

export interface LessonEvents<Node> {
  onPlayStatus: [event: StatusEvent]
  positionChange: [event: PositionEvent]
  /** With the height of the screen on its side, as in "390px". */
  changeToLand: [height?: string]
  changeToPortrait: []
  nextPlay: []
  retryPlay: []
  back: []
  pingJia: []
  downLoad: []
  zhongDian: [snapshot: Snapshot]
  yiDian: [snapshot: Snapshot]
  bianJiBiJi: [snapshot: Snapshot]
  toDetail: [node: Node]
}

/** What the Aliyun and the Tencent player of a lesson do alike: watch logs and reports of errors. */
export function useLessonPlayer(props: LessonProps<unknown>) {
  const log = useLessonLog(props)

  function onError({ detail }: FailureEvent) {
    hideLoading()
    const report = { videoId: props.courseItemId ?? 0, error_code: detail.errCode, error_msg: detail.message }
    void request.post(api.NewCourse.HAS_POLYV, report)
  }

  onUnload(() => void sqlHelper.closeComDB())

  return { log, onError }
}

/** One at every tenth second of the film, and one whenever it stops. */
function useLessonLog(props: LessonProps<unknown>) {
  const store = useOfflinePlayRecordStore()
  /** The older play page logs by itself what the older services serve. */
  const logsOnline = useIsNewerPage() || isServedByNewer()
  const writeOffline = offlineLog()
  const watched = reactive({ viewPoint: '', totalDuration: 0 })
  let video: Video & { isTxLive?: boolean } = { vid: '' }
  /** What plays. Pages name the next lesson before they load it. */
  let lesson = { courseId: 0 as Id, courseItemId: 0 as Id }
  let position = 0

  const log = watchLog(
    () => position,
    async (span) => {
      const of = video
      const { recordId = 0, recordDetailId = 0, isTxLive } = of
      if (props.isAudition) return
      if (of.offline) return writeOffline({ ...of, ...lesson }, span)
      if (!logsOnline) return
      await watchLogs.logResourcesRefresh({ recordId, recordDetailId, ...span }, isTxLive)
      if (video === of) watched.viewPoint += `,${span.viewPoint}`
    },
  )
  onBeforeUnmount(log.stop)

  return {
    watched,
    stop: log.stop,
    getCurrentPosition: () => position,

    load(next: typeof video) {
      log.stop()
      video = next
      position = 0
      watched.viewPoint = next.viewPoints?.viewPoint ?? ''
      watched.totalDuration = Number(next.viewPoints?.totalDuration) || 0
    },

    onState(state: string) {
      log.onState(state)
      if (state === 'start') lesson = { courseId: props.courseId ?? 0, courseItemId: props.courseItemId ?? 0 }
    },

    onSecond(second: number) {
      position = second
      if (second && second % 10 === 0) log.write()
      if (video.offline) store.addItem({ vid: video.vid, watchPoint: second })
    },
  }
}

import { onUnload } from '@/kit/pages/page'
import { hideLoading } from '@/kit/ui/dialogs'
import type { FailureEvent } from '@/kit/video/players'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useWatchLog } from './logs/useWatchLog'
import type { PositionEvent, Snapshot, StatusEvent } from './players'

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
  const log = useWatchLog(() => ({
    isAudition: props.isAudition ?? false,
    courseId: props.courseId ?? 0,
    courseItemId: props.courseItemId ?? 0,
  }))

  function onError({ detail }: FailureEvent) {
    hideLoading()
    const report = { videoId: props.courseItemId ?? 0, error_code: detail.errCode, error_msg: detail.message }
    void request.post(api.NewCourse.HAS_POLYV, report)
  }

  onUnload(() => void sqlHelper.closeComDB())

  return { log, onError }
}

import type { Envelope, Id } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import type { Video } from '@/features/player/video'

/** A video of a course, as the catalogue, a note or the page's address names it. */
export interface Item {
  id: number
  /** The video; the replays of one class share their `id` and differ in this. */
  resourceId: number
  chapterTitle: string
}

/** One of the three video clouds, or the phone's plain video view. */
export type Engine = 'Tencent' | 'Ali' | 'Polyv' | 'Kit'

/** An item as the service lets the learner play it. */
export interface Lesson extends Video {
  engine: Engine
  videoId: number
  point: number
}

/** Why an item can't be played; empty where the service gives no reason. */
export interface Refusal {
  refusal: string
  /** The service didn't refuse the item, so it may well be playable. */
  mayRetry?: boolean
}

export const refusalOf = ({ resultCode, resultMsg }: Pick<Envelope, 'resultCode' | 'resultMsg'>): Refusal => ({
  refusal: resultMsg,
  mayRetry: isLost(resultCode),
})

export const noAuthority: Refusal = { refusal: '获取视频凭证失败，请重试', mayRetry: true }

export interface LessonHandle {
  load(lesson: Lesson): Promise<void>
  pause(): void
  /** Ends the viewing at once, so that its last log is ahead of what the next page asks. */
  stop(): void
  getCurrentPosition(): number
  leaveFullScreen(): void
  /** Comes back as the mark `bianJiBiJi`. */
  editNote(): void
  showPicture(): void
}

export const keyOf = ({ id, resourceId }: Omit<Item, 'chapterTitle'>) => `${id}_${resourceId}`

/** What a note or a question about a lesson hangs on. */
export const anchorOf = (courseId: Id, { id, resourceId }: Item) =>
  ({ dataType: 'Video', dataId: resourceId, srcDataId: courseId, srcDataItemId: id }) as const

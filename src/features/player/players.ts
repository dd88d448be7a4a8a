import type { FailureEvent, PositionEvent, StatusEvent } from '@/kit/video/players'
import type { Id } from '@/core/requests/calls'
import type { byPosition, Video } from './video'

export type { FailureEvent, PositionEvent, StatusEvent }

/** A row of a course's catalogue as the players read it, in the older, the newer or the downloaded shape. */
export interface PlayerNode {
  id: Id
  /** Tells the replays of one class apart, which share their `id`. */
  resourceId?: number
  resId?: Id
  children?: PlayerNode[] | null
  isShow?: boolean
  chapterTitle?: string
  title?: string
  name?: string
  ordNum?: Id
  itemResType?: string
  isFinish?: string
  videoDuration?: string
  durationTimeStr?: string
  /** In seconds; of a downloaded video, in milliseconds. */
  duration?: number | null
  /** In seconds. */
  studyDuration?: number | null
  videoViewRatio?: string
}

/** A frame of the film as a temporary file. The path is empty when there was no picture. */
export interface Snapshot {
  path: string
}

/** The marks that a learner sets on a second: a key point, a doubt, a note. */
export type Mark = 'zhongDian' | 'yiDian' | 'bianJiBiJi'

/** Pages choose a speed by its index here. */
export const lessonSpeeds = ['0.75', '1.0', '1.25', '1.5', '1.75', '2.0', '2.5', '3.0'].map((text) => ({
  label: `语速${text}`,
  value: Number(text),
}))

interface LessonPlayer {
  load(video: Video): void
  loadUrl: ReturnType<typeof byPosition>
  pause(): void
  getCurrentPosition(): number
  changeToPortrait(): void
}

/** What a page holds of `BusVideo`, which can seek only once it has started. */
export interface AliPlayer extends LessonPlayer {
  setStartTime(seconds: number): void
  setAudioMultip(index: number): void
  /** Takes back a change to sound alone that the page could not grant. */
  showPicture(): void
  bianJiBiJi(): void
}

/** What a page holds of `BusTxVideo`. */
export interface TxPlayer extends LessonPlayer {
  destroy(): void
  /** Does nothing: this player is told in `load` where to start. */
  setStartTime(seconds: number): void
  /** For the phone's back button in full screen. */
  changeToBack(): void
  editNote(): void
}

/** What a page holds of `BusPolyvVideo`. */
export interface PolyvPlayer {
  loadVideo(video: { vid: string; videoTitle?: string; seek?: number; recordId?: Id; recordDetailId?: Id }): void
  start(): void
  pause(): void
  /** Leaves full screen, and tells whether the player is still in it. */
  backPress(): boolean
}

/** What a page holds of `BusVideoAli`. */
export interface OlderAliPlayer {
  loadVideo(video: { vid: string; playAuth: string; videoTitle?: string; seek?: number; savePath?: string }): void
  start(): void
  pause(): void
  /** Leaves full screen, and tells whether that used the back button up. */
  backPress(): boolean
  destroy(): void
}

/** What the players with the plain skin tell their page. */
export interface PlainPlayerEvents {
  onPlayStatus: [event: StatusEvent]
  positionChange: [event: PositionEvent]
  onPlayError: [event: FailureEvent]
  onFullChange: [isFull: boolean]
  onPlayBtnClick: [plays: boolean]
  onToSeek: [seconds: number]
}

import type { FailureEvent, PositionEvent, StatusEvent } from '@/kit/video/players'
import type { Id } from '@/core/requests/calls'
import type { ViewPoints } from '@/features/course/calls'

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

/** What a page holds of `BusVideo`. `savePath` is a downloaded file or a play address. */
export interface AliPlayer {
  loadUrl(
    vid: string,
    playAuth: string,
    title?: string,
    isVideo?: boolean,
    recordId?: Id,
    recordDetailId?: Id,
    savePath?: string,
    videoId?: Id,
    viewPoints?: Partial<ViewPoints>,
    offline?: boolean,
  ): void
  pause(): void
  getCurrentPosition(): number
  setStartTime(seconds: number): void
  setAudioMultip(index: number): void
  /** Takes back a change to sound alone that the page could not grant. */
  showPicture(): void
  changeToPortrait(): void
  bianJiBiJi(): void
}

/** What a page holds of `BusTxVideo`. */
export interface TxPlayer {
  loadUrl(
    vid: string,
    playAuth: string,
    title?: string,
    isVideo?: boolean,
    recordId?: Id,
    recordDetailId?: Id,
    url?: string,
    videoId?: Id,
    viewPoints?: Partial<ViewPoints>,
    offline?: boolean,
    position?: number,
    localPlayPath?: string,
    subtitleUrl?: string,
    isTxLive?: boolean,
    host?: string,
    isShowBiJi?: boolean,
  ): void
  pause(): void
  destroy(): void
  getCurrentPosition(): number
  /** Does nothing: this player is told in `loadUrl` where to start. */
  setStartTime(seconds: number): void
  changeToPortrait(): void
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

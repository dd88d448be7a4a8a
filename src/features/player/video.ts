import type { Id } from '@/core/requests/calls'
import type { ViewPoints } from '@/features/course/calls'

/** All that a player needs to play a video. Without record ids it sends no watch logs. */
export interface Video {
  vid: string
  videoId?: Id
  recordId?: Id
  recordDetailId?: Id
  viewPoints?: Partial<ViewPoints>
  /** Downloaded. */
  offline?: boolean
  title?: string
  playAuth?: string
  /** A play address, or a downloaded file. */
  url?: string
  /** The second at which it goes on. */
  point?: number
  subtitleUrl?: string
  /** The replay of a live class. */
  isReplay?: boolean
  /** Its watch logs go where a replay's do, whatever it is. */
  logsAsReplay?: boolean
  hidesMarks?: boolean
}

/** `load` as the players promise it to others: `url` and `localPlayPath` are one here, `isVideo` and `host` have no effect. */
export const byPosition =
  (load: (video: Video) => void) =>
  (
    vid: string,
    playAuth: string,
    title?: string,
    _isVideo?: boolean,
    recordId?: Id,
    recordDetailId?: Id,
    url?: string,
    videoId?: Id,
    viewPoints?: Video['viewPoints'],
    offline?: boolean,
    position?: number,
    localPlayPath?: string,
    subtitleUrl?: string,
    isTxLive?: boolean,
    _host?: string,
    isShowBiJi = true,
  ) => {
    const film = { vid, playAuth, title, url: localPlayPath || url, subtitleUrl, point: position }
    const record = { recordId, recordDetailId, videoId, viewPoints, offline, isReplay: isTxLive }
    load({ ...film, ...record, hidesMarks: !isShowBiJi })
  }

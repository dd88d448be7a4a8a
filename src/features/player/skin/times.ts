import { time } from '@/core/formats/time'
import type { ViewPoints } from '@/features/course/calls'
import type { PlayerNode } from '../players'

/** A position in the layout of its film's length: with hours only when the film has any. */
export function formatTimeByDuration(seconds: number, duration: number) {
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60].slice(duration < 3600 ? 1 : 0)
  return parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')
}

export const positionText = (seconds: number, duration: number) =>
  `${formatTimeByDuration(seconds, duration)} / ${formatTimeByDuration(duration, duration)}`

/** The film from end to end in pieces. Logs come ten seconds apart, so a longer piece was skipped. */
export function watchedPieces({ viewPoint = '', totalDuration }: Partial<ViewPoints>) {
  if (!totalDuration) return []
  const seen = viewPoint.split(',').map((text) => Math.min(Number(text) || 0, totalDuration))
  const points = [...new Set([0, ...seen, totalDuration])].toSorted((a, b) => a - b)
  return points.slice(1).map((end, index) => {
    const length = end - points[index]!
    return { length, isWatched: length <= 10 }
  })
}

/** What stands under a video in a lesson's catalogue. */
export function lengthText(node: PlayerNode, offline: boolean) {
  const seconds = (node.duration ?? 0) / (offline ? 1000 : 1)
  const length = node.videoDuration || node.durationTimeStr || time.secondsFormatTime(seconds)
  if (offline) return length
  if (node.studyDuration) return `${time.secondsFormatTime(node.studyDuration)}/${length}`
  return node.videoViewRatio ? `${length}时长 已学习${node.videoViewRatio}` : length
}

/** The same in the older catalogue. */
export function statusText({ isFinish, videoDuration, videoViewRatio = '' }: PlayerNode) {
  const status = { this: '学习至', un: '未开始' }[isFinish ?? ''] ?? ''
  return `${status} ${videoDuration || '00:00:00'}时长\u00a0\u00a0已学习${videoViewRatio}`
}

import { steadyNow } from '@/kit/base/clock'
import { secondsPlayed } from '@/kit/video/playedTime'
import { userCache } from '@/core/storage/userCache'

/** A stretch of watching. */
export interface Span {
  /** Who watched. */
  uid?: number
  /** When it began, in milliseconds. */
  since: number
  duration: number
  watchPoint: number
  viewPoint: number
  /** The app ends: no call would get out any more. */
  isLast: boolean
}

/**
 * Measures watching by what the film advanced, and cuts it into spans so that no second is handed out twice. `send` gets
 * one at each `write`, whenever the film stops, and when the app ends. Who loads another film calls `stop` first, so that
 * the last span is still the former one's.
 */
export function watchLog(position: () => number, send: (span: Span) => unknown) {
  let since = 0
  let counted = 0
  let uid: number | undefined

  /** Hands out what was watched since the last time, unless it is less than half a second. Gives what `send` gives. */
  function write(isLast = false) {
    const duration = Math.round(secondsPlayed() - counted)
    if (!since || duration < 1) return undefined
    const watchPoint = Math.trunc(position())
    const span = { uid, since, duration, watchPoint, viewPoint: Math.round(watchPoint / 10) * 10, isLast }
    // What rounding leaves over goes into the next span: at triple speed it is a tenth of the time.
    counted += duration
    since += duration * 1000
    return send(span)
  }

  const writeLast = () => void write(true)

  function stop() {
    write()
    since = 0
    removeEventListener('pagehide', writeLast)
  }

  return {
    write: () => write(),
    stop,
    onState(state: string) {
      stop()
      if (state !== 'start') return
      since = steadyNow()
      counted = secondsPlayed()
      uid = userCache.getUserInfo()?.id
      addEventListener('pagehide', writeLast)
    },
  }
}

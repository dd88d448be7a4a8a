import { steadyNow } from '@/kit/base/clock'
import { secondsPlayed } from '@/kit/video/playedTime'

/** A stretch of watching that is ready to be logged. */
export interface Span {
  /** When it began, in milliseconds. */
  since: number
  duration: number
  watchPoint: number
  viewPoint: number
}

/** Measures watching by what the film advanced, and cuts it into spans so that no second is handed out twice. */
export function watchClock() {
  let since = 0
  let counted = 0

  return {
    isRunning: () => since !== 0,
    start() {
      since = steadyNow()
      counted = secondsPlayed()
    },
    stop: () => void (since = 0),

    /** The span up to now; none while the clock stands, or before half a second has been watched. */
    take(position: number): Span | undefined {
      const duration = Math.round(secondsPlayed() - counted)
      if (!since || duration < 1) return
      const watchPoint = Math.trunc(position)
      const span = { since, duration, watchPoint, viewPoint: Math.round(watchPoint / 10) * 10 }
      // What rounding leaves over goes into the next span: at triple speed it is a tenth of the time.
      counted += duration
      since += duration * 1000
      return span
    },
  }
}

/** Runs when the app itself ends, as at a reload. Returns what stops the listening. */
export function onAppEnd(listener: () => void) {
  addEventListener('pagehide', listener)
  return () => removeEventListener('pagehide', listener)
}

import { getCurrentScope, onScopeDispose, ref } from 'vue'
import { time } from '@/core/formats/time'

interface ClockOptions {
  /** An exam counts what is left, an exercise what was spent. */
  isCountdown: () => boolean
  onTimeUp: () => void
}

/** In seconds. An exercise that rests for longer was put aside. The service, too, counts no more of it. */
const LONGEST_REST = 300

/** Counts by the stopwatch: ticks come late while the app is out of sight, and the phone's clock may be put right. */
export function useAttemptClock({ isCountdown, onTimeUp }: ClockOptions) {
  const clockSeconds = ref(0)
  const isTicking = ref(false)
  let countedUntil = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const page = getCurrentScope()!

  /** A late answer doesn't start the clock of a page that was left: its end would hand in what was put aside. */
  function start(seconds = clockSeconds.value) {
    if (!page.active) return
    stop()
    clockSeconds.value = seconds
    countedUntil = performance.now()
    isTicking.value = true
    schedule()
  }

  function stop() {
    clearTimeout(timer)
    isTicking.value = false
  }

  const schedule = () => (timer = setTimeout(tick, 1000 - ((performance.now() - countedUntil) % 1000)))

  function tick() {
    if (isCountdown() && clockSeconds.value <= 0) {
      stop()
      return onTimeUp()
    }
    const passed = Math.round((performance.now() - countedUntil) / 1000)
    countedUntil += passed * 1000
    if (isCountdown()) clockSeconds.value = Math.max(0, clockSeconds.value - passed)
    else clockSeconds.value += Math.min(passed, LONGEST_REST)
    schedule()
  }

  onScopeDispose(stop)
  return { clockSeconds, isTicking, start, stop }
}

/** "01:02:03"; hours go beyond 24. */
export const clockText = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => time.padZero(Math.floor(part))).join(':')

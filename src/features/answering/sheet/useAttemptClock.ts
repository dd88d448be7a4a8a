import { onScopeDispose, ref } from 'vue'
import { steadyNow } from '@/kit/base/clock'
import { time } from '@/core/formats/time'

interface ClockOptions {
  /** An exam counts what is left, an exercise what was spent. */
  isCountdown: () => boolean
  onTimeUp: () => void
}

/** Counts by a clock, since ticks come late while the app is out of sight. */
export function useAttemptClock({ isCountdown, onTimeUp }: ClockOptions) {
  const clockSeconds = ref(0)
  const isTicking = ref(false)
  let startedAt = 0
  let startedWith = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function start(seconds = clockSeconds.value) {
    stop()
    clockSeconds.value = startedWith = seconds
    startedAt = steadyNow()
    isTicking.value = true
    schedule()
  }

  function stop() {
    clearTimeout(timer)
    isTicking.value = false
  }

  const schedule = () => (timer = setTimeout(tick, 1000 - ((steadyNow() - startedAt) % 1000)))

  function tick() {
    if (isCountdown() && clockSeconds.value <= 0) {
      stop()
      return onTimeUp()
    }
    const passed = Math.round((steadyNow() - startedAt) / 1000)
    clockSeconds.value = isCountdown() ? Math.max(0, startedWith - passed) : startedWith + passed
    schedule()
  }

  onScopeDispose(stop)
  return { clockSeconds, isTicking, start, stop }
}

/** "01:02:03"; hours go beyond 24. */
export const clockText = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => time.padZero(Math.floor(part))).join(':')

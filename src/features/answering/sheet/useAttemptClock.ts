import { getCurrentScope, onScopeDispose, ref } from 'vue'
import { sleep, steadyNow } from '@/kit/base/clock'
import { time } from '@/core/formats/time'

interface ClockOptions {
  /** An exam counts what is left, an exercise what was spent. */
  isCountdown: () => boolean
  /** Asks the service for the seconds that are left of an exam. */
  loadTimeLeft: () => Promise<number | undefined>
  onTimeUp: () => void
}

/** An exercise that rests for longer was put aside. The service, too, counts no more of it. */
const LONGEST_REST = 300_000

/** Counts by a clock, since ticks come late while the app is out of sight. */
export function useAttemptClock({ isCountdown, loadTimeLeft, onTimeUp }: ClockOptions) {
  const clockSeconds = ref(0)
  const isTicking = ref(false)
  let startedAt = 0
  let tickedAt = 0
  let startedWith = 0
  let countedBefore = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const page = getCurrentScope()!

  /** A late answer doesn't start the clock of a page that was left: its end would hand in what was put aside. */
  function start(seconds = clockSeconds.value) {
    if (!page.active) return
    stop()
    clockSeconds.value = startedWith = seconds
    startedAt = tickedAt = steadyNow()
    isTicking.value = true
    schedule()
  }

  function stop() {
    clearTimeout(timer)
    countedBefore = counted()
    isTicking.value = false
  }

  /** Milliseconds for which it has run so far. */
  function counted() {
    if (!isTicking.value) return countedBefore
    if (!isCountdown()) leaveOutRest()
    return countedBefore + steadyNow() - startedAt
  }

  const schedule = () => (timer = setTimeout(tick, 1000 - ((steadyNow() - startedAt) % 1000)))

  function tick() {
    if (isCountdown() && clockSeconds.value <= 0) return void end()
    if (!isCountdown()) leaveOutRest()
    const passed = Math.round((steadyNow() - startedAt) / 1000)
    clockSeconds.value = isCountdown() ? Math.max(0, startedWith - passed) : startedWith + passed
    schedule()
  }

  function leaveOutRest() {
    const now = steadyNow()
    startedAt += Math.max(0, now - tickedAt - LONGEST_REST)
    tickedAt = now
  }

  /** A phone that wakes is without a network for a moment. */
  async function askTimeLeft(tries = 3): Promise<number | undefined> {
    const left = await loadTimeLeft()
    if (left !== undefined || tries === 1) return left
    await sleep(2000)
    return askTimeLeft(tries - 1)
  }

  /**
   * Only the service knows whether the time is up: the phone's clock may have been put right, or the exam put aside on
   * another phone.
   */
  async function end() {
    const ending = startedAt
    const left = await askTimeLeft()
    if (!isTicking.value || ending !== startedAt) return
    if (left && left > 0) return start(left)
    stop()
    onTimeUp()
  }

  onScopeDispose(stop)
  return { clockSeconds, isTicking, start, stop, counted }
}

/** "01:02:03"; hours go beyond 24. */
export const clockText = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => time.padZero(Math.floor(part))).join(':')

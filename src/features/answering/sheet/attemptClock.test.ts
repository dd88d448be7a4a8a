import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { DAY } from '@/kit/base/clock'
import { useAttemptClock } from './useAttemptClock'

const onTimeUp = vi.fn()
const clockOf = (isExam: boolean, scope = effectScope()) =>
  scope.run(() => useAttemptClock({ isCountdown: () => isExam, onTimeUp }))!

beforeEach(() => {
  vi.useFakeTimers()
  onTimeUp.mockClear()
})
afterEach(() => vi.useRealTimers())

it('counts no night for which an exercise was left open', async () => {
  const { clockSeconds, start } = clockOf(false)
  start(0)
  await vi.advanceTimersByTimeAsync(10_000)
  const stopwatch = performance.now.bind(performance)
  const night = vi.spyOn(performance, 'now').mockImplementation(() => stopwatch() + DAY / 3)
  await vi.advanceTimersByTimeAsync(10_000)
  night.mockRestore()
  expect(clockSeconds.value).toBeGreaterThan(300)
  expect(clockSeconds.value).toBeLessThan(330)
})

it("ends an exam when its time is up, whatever the phone's clock says", async () => {
  clockOf(true).start(3600)
  vi.setSystemTime(Date.now() + 2 * DAY)
  await vi.advanceTimersByTimeAsync(3_590_000)
  expect(onTimeUp).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(onTimeUp).toHaveBeenCalledOnce()
})

it('stays still when the page was left before the service told how much time there is', async () => {
  const scope = effectScope()
  const clock = clockOf(true, scope)
  clock.start(60)
  scope.stop()
  clock.start(59)
  await vi.advanceTimersByTimeAsync(120_000)
  expect(onTimeUp).not.toHaveBeenCalled()
})

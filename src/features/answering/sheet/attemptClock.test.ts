import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { DAY } from '@/kit/base/clock'
import { useAttemptClock } from './useAttemptClock'

afterEach(() => vi.useRealTimers())

it('counts no night for which an exercise was left open', async () => {
  vi.useFakeTimers()
  const options = { isCountdown: () => false, loadTimeLeft: async () => undefined, onTimeUp: vi.fn() }
  const clock = effectScope().run(() => useAttemptClock(options))!
  clock.start(0)
  await vi.advanceTimersByTimeAsync(10_000)
  vi.setSystemTime(Date.now() + DAY / 3)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(clock.clockSeconds.value).toBeGreaterThan(300)
  expect(clock.clockSeconds.value).toBeLessThan(330)

  // What the open question took leaves out nights and pauses, too.
  vi.setSystemTime(Date.now() + DAY / 3)
  clock.stop()
  await vi.advanceTimersByTimeAsync(DAY)
  clock.start()
  expect(clock.counted()).toBeGreaterThan(600_000)
  expect(clock.counted()).toBeLessThan(660_000)
})

it('ends an exam only when the service says so: it may have been put aside on another phone', async () => {
  vi.useFakeTimers()
  const onTimeUp = vi.fn()
  const loadTimeLeft = vi.fn(async (): Promise<number | undefined> => 0)
  for (const answer of [3590, undefined, 600]) loadTimeLeft.mockResolvedValueOnce(answer)
  const clock = effectScope().run(() => useAttemptClock({ isCountdown: () => true, loadTimeLeft, onTimeUp }))!
  clock.start(3600)
  vi.setSystemTime(Date.now() + 2 * DAY)
  await vi.advanceTimersByTimeAsync(5000)
  expect(clock.clockSeconds.value).toBeGreaterThan(3580)

  await vi.advanceTimersByTimeAsync(3_600_000)
  expect(clock.clockSeconds.value).toBeGreaterThan(580)
  await vi.advanceTimersByTimeAsync(580_000)
  expect(onTimeUp).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(onTimeUp).toHaveBeenCalledOnce()
})

it('stays still when the page was left before the service told how much time there is', async () => {
  vi.useFakeTimers()
  const onTimeUp = vi.fn()
  const scope = effectScope()
  const clock = scope.run(() => useAttemptClock({ isCountdown: () => true, loadTimeLeft: async () => 0, onTimeUp }))!
  clock.start(60)
  scope.stop()
  clock.start(59)
  await vi.advanceTimersByTimeAsync(120_000)
  expect(onTimeUp).not.toHaveBeenCalled()
})

/*
 * Checks the arithmetic of calendar rows and durations, then the countdown component that runs on
 * a clock. Fake timers move `Date.now()` and the intervals together, and real ones come back after
 * each test so that nothing leaks into the next.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { monthWeeks } from './monthWeeks'
import { formatDuration } from './timeParts'
import UCountDown from './UCountDown.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// February 2026 begins on a Sunday and fills four rows exactly. From Monday, six days come before
// it: 6 + 28 = 34 days need five rows, from 26 January to 1 March.
it.each([
  [2026, 2, {}, '2026-02-01', '2026-02-28'],
  [2026, 2, { mondayFirst: true }, '2026-01-26', '2026-03-01'],
  [2025, 12, { mondayFirst: true, sixRows: true }, '2025-12-01', '2026-01-11'],
  [2026, 8, {}, '2026-07-26', '2026-09-05'],
])('lays out %i-%i with %j', (year, month, options, first, last) => {
  const days = monthWeeks({ year, month }, options).flat()
  expect([days[0]!.dateStr, days.at(-1)!.dateStr]).toEqual([first, last])
})

// 90,061,000 ms are 25 h 1 min 1 s; with `DD` in the pattern, 24 of those hours become a day.
it.each([
  [90_061_000, 'HH:mm:ss', '25:01:01'],
  [90_061_000, 'DD:HH:mm:ss', '01:01:01:01'],
  [7_384_000, 'mm:ss', '123:04'],
  [1005, 'ss.SSS', '01.005'],
])('writes %i as %s', (value, pattern, text) => expect(formatDuration(value, pattern)).toBe(text))

it('counts down once the time is known, gains nothing from a clock set back, and finishes once', async () => {
  const timer = mount(UCountDown, { props: { mode: '-', format: 'ss' } })
  // Without a time there is nothing to count, so it finishes on mounting. The 2 expected at the
  // end includes this one.
  expect(timer.emitted('finish')).toHaveLength(1)
  await timer.setProps({ time: 5000 })
  vi.setSystemTime(Date.now() - 120_000)
  await vi.advanceTimersByTimeAsync(2500)
  expect(timer.text()).toBe('02')
  await vi.advanceTimersByTimeAsync(9000)
  expect([timer.text(), timer.emitted('finish')!.length, vi.getTimerCount()]).toEqual(['00', 2, 0])
})

it('counts up without the time it was paused', async () => {
  const timer = mount(UCountDown)
  await vi.advanceTimersByTimeAsync(2100)
  timer.vm.pause()
  await vi.advanceTimersByTimeAsync(10_000)
  timer.vm.start()
  await vi.advanceTimersByTimeAsync(1000)
  expect(timer.text()).toBe('00:00:02')
})

/*
 * Runs the calendar's state without a component, on a clock fixed at Sunday, 15 March 2026. The
 * tests turn, select and switch views through the functions it returns, then read `weeks`,
 * `period` and `selected`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useSwiperCalendar } from './useSwiperCalendar'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 15) }))
afterEach(() => void vi.useRealTimers())

test.each([
  [{ isMoreType: true }, '2025-03-01', '2027-03-01'],
  [{ isMoreType: false }, '2023-01-01', '2026-03-15'],
  [{ isMoreType: true, rkcenter: true }, '2026-02-01', '2026-04-01'],
])('stops at the ends of its months: %o', (reach, first, last) => {
  const { isWeek, selected, turn } = useSwiperCalendar(reach, () => {})
  isWeek.value = false
  const endOf = (step: 1 | -1) => {
    // More turns than the longest way, 38 months from March 2026 back to January 2023. Turns
    // beyond an end change nothing.
    for (let turns = 0; turns < 60; turns++) turn(step)
    return selected.value.dateStr
  }
  expect([endOf(-1), endOf(1)]).toEqual([first, last])
})

test('turns through each week once, into the next month, and keeps the selection', () => {
  const onSelect = vi.fn<() => void>()
  const { weeks, period, title, turn } = useSwiperCalendar({ isMoreType: true }, onSelect)
  const sundays = ([1, 1, 1, -1, -1] as const).map((step) => {
    turn(step)
    return `${weeks.value[0]![0]!.dateStr} ${period.value.endDate}`
  })
  // The week of 29 March shows up twice with different periods: going forward it is entered on 29
  // March, going back on 4 April, and `period` follows the day that was entered.
  expect(sundays).toEqual([
    '2026-03-22 2026-3-31',
    '2026-03-29 2026-3-31',
    '2026-04-05 2026-4-30',
    '2026-03-29 2026-4-30',
    '2026-03-22 2026-3-31',
  ])
  expect(title.value).toBe('2026年3月15日，周末')
  expect(onSelect).not.toHaveBeenCalled()
})

test('shows the week of the chosen day, also where it stood in the last row of the month before', () => {
  const { weeks, select, switchView } = useSwiperCalendar({ isMoreType: true }, () => {})
  switchView()
  // The last cell of March's grid is 4 April. Selecting it leaves March on view, and only the
  // switch back to weeks moves to April.
  select(weeks.value.at(-1)!.at(-1)!)
  switchView()
  expect(weeks.value.map((week) => week.at(-1)!.dateStr)).toEqual(['2026-04-04'])
})

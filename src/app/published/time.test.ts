/*
 * Pins down the calendar and day-counting rules at their edges: part days in both directions,
 * months that need five or six weeks, and a week seen from its Sunday.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { time } from './time'

afterEach(() => vi.useRealTimers())

/**
 * Reduces a calendar to its number of cells and its first and last dates.
 */
const ends = (days: { dateStr: string }[]) => [days.length, days[0]!.dateStr, days.at(-1)!.dateStr]

it('rounds the days between two dates down, then drops the sign', () => {
  const start = new Date(2025, 0, 1)
  const later = (hours: number) => new Date(2025, 0, 1, hours)
  expect([12, 36, 48].map((hours) => time.getDays(start, later(hours)))).toEqual([0, 1, 2])
  // The differences are -0.5, -1.5 and -2 days; rounded down they are -1, -2 and -2, and then the
  // sign goes.
  expect([12, 36, 48].map((hours) => time.getDays(later(hours), start))).toEqual([1, 2, 2])
})

it.each([
  ['a Thursday, Monday first', 2025, 5, true, [35, '2025-04-28', '2025-06-01']],
  ['a Thursday, Sunday first', 2025, 5, false, [35, '2025-04-27', '2025-05-31']],
  ['a Sunday, Monday first', 2025, 6, true, [42, '2025-05-26', '2025-07-06']],
  ['a Sunday, Sunday first', 2025, 6, false, [42, '2025-05-25', '2025-07-05']],
])('draws a month that begins on %s', (_name, year, month, mondayFirst, expected) =>
  expect(ends(time.generateCalendar(year, month, mondayFirst))).toEqual(expected),
)

it('counts a Sunday to the week before', () => {
  // `Date` counts months from 0, so this is Sunday, 1 June, whose week began on 26 May.
  vi.useFakeTimers({ now: new Date(2025, 5, 1, 23, 30) })
  const days = time.getWeekCalendar().map(({ date }) => date)
  expect([days.length, days[0], days.at(-1)]).toEqual([7, '2025-05-26', '2025-06-01'])
})

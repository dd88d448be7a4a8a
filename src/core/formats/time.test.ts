import { afterEach, describe, expect, it, vi } from 'vitest'
import { time } from './time'

const later = (hours: number) => new Date(2025, 0, 1, hours)

afterEach(() => vi.useRealTimers())

const ends = (days: { dateStr: string }[]) => [days.length, days[0]!.dateStr, days.at(-1)!.dateStr]

describe('texts', () => {
  it.each([
    ['2025-05-07T09:03:02.123+00:00', 'Y-M-D h:m:s', '2025-05-07 09:03:02'],
    ['2025-5-7 9:03', 'YMD h:m', '20250507 09:03'],
    ['2025-05-07', 'Y-M-D h:m', '2025-05-07 00:00'],
    [String(Date.UTC(2025, 4, 6, 16)), 'YYYY-M-D', '2025YYY-05-07'],
    [0, 'Y-M-D', ''],
    ['', 'Y-M-D', ''],
  ])('reads %s as local time', (value, pattern, text) => expect(time.formatTime(value, pattern)).toBe(text))

  it.each([
    [59, '00:59'],
    [309, '05:09'],
    [3600, '01:00:00'],
    [360_000, '100:00:00'],
  ])('%i seconds are "%s"', (seconds, text) => expect(time.secondsFormatTime(seconds)).toBe(text))

  it('rounds the days between two dates down, then drops the sign', () => {
    const start = new Date(2025, 0, 1)
    expect([12, 36, 48].map((hours) => time.getDays(start, later(hours)))).toEqual([0, 1, 2])
    expect([12, 36, 48].map((hours) => time.getDays(later(hours), start))).toEqual([1, 2, 2])
  })
})

describe('calendars', () => {
  it.each([
    ['a Thursday, Monday first', 2025, 5, true, [35, '2025-04-28', '2025-06-01']],
    ['a Thursday, Sunday first', 2025, 5, false, [35, '2025-04-27', '2025-05-31']],
    ['a Sunday, Monday first', 2025, 6, true, [42, '2025-05-26', '2025-07-06']],
    ['a Sunday, Sunday first', 2025, 6, false, [42, '2025-05-25', '2025-07-05']],
  ])('draws a month that begins on %s', (_name, year, month, mondayFirst, expected) =>
    expect(ends(time.generateCalendar(year, month, mondayFirst))).toEqual(expected),
  )

  it('counts a Sunday to the week before', () => {
    vi.useFakeTimers({ now: new Date(2025, 5, 1, 23, 30) })
    const days = time.getWeekCalendar().map(({ date }) => date)
    expect([days.length, days[0], days.at(-1)]).toEqual([7, '2025-05-26', '2025-06-01'])
  })

  it('steps from week to week', () => {
    const { selectDay } = time.getWeekDays(-1, new Date(2025, 0, 1))
    const { calendar } = time.getWeekDays(-1, selectDay)
    expect(calendar[0]).toEqual({ date: '2024-12-16', day: 16, isDaka: false, dates: '2024年12月' })
  })
})

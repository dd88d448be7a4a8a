import { describe, expect, it } from 'vitest'
import { time } from './time'

describe('texts', () => {
  it.each([
    ['2025-05-07T09:03:02.123+00:00', 'Y-M-D h:m:s', '2025-05-07 09:03:02'],
    ['2025-5-7 9:03', 'YMD h:m', '20250507 09:03'],
    ['2025-05-07', 'Y-M-D h:m', '2025-05-07 00:00'],
    [String(new Date(2025, 4, 7).getTime()), 'YYYY-M-D', '2025YYY-05-07'],
    [0, 'Y-M-D', ''],
    ['', 'Y-M-D', ''],
  ])('reads %s as local time', (value, pattern, text) => expect(time.formatTime(value, pattern)).toBe(text))

  it.each([
    [59, '00:59'],
    [309, '05:09'],
    [3600, '01:00:00'],
    [360_000, '100:00:00'],
  ])('%i seconds are "%s"', (seconds, text) => expect(time.secondsFormatTime(seconds)).toBe(text))
})

describe('calendars', () => {
  it('steps from week to week', () => {
    const { selectDay } = time.getWeekDays(-1, new Date(2025, 0, 1))
    const { calendar } = time.getWeekDays(-1, selectDay)
    expect(calendar[0]).toEqual({ date: '2024-12-16', day: 16, isDaka: false, dates: '2024年12月' })
  })
})

import { expect, test } from 'vitest'
import { cellOf } from '@/components/time/monthWeeks'
import { pageOf, turnMonth, turnWeek, weeksOf } from './checkinPages'

test('shows a week that spans two months as a page of each', () => {
  const december = pageOf(cellOf(new Date(2025, 11, 31)))
  const january = turnWeek(december, 1)
  expect(january).toEqual({ year: 2026, month: 1, week: 0 })
  expect([december, january].map((page) => weeksOf(page)[page.week]![0]!.dateStr)).toEqual(['2025-12-29', '2025-12-29'])
  expect(turnWeek(january, -1)).toEqual(december)
})

test('goes round from the first month to the last, and back', () => {
  const last = turnMonth({ year: 2024, month: 1 }, -1)
  expect(last).toMatchObject({ year: new Date().getFullYear() + 1, month: 12 })
  expect(turnMonth(last, 1)).toMatchObject({ year: 2024, month: 1 })
})

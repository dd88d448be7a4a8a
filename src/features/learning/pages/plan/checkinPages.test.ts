import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { cellOf } from '@/components/time/monthWeeks'
import CheckinCalendar from './CheckinCalendar.vue'
import { pageOf, turnMonth, turnWeek, weeksOf } from './checkinPages'

afterEach(() => void vi.useRealTimers())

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

test('moves on at midnight for who had today chosen', async () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 31, 23, 59) })
  const props = { modelValue: '2027-01-31', checkedDates: [], uncheckedDates: [], isLiveDates: [] }
  const calendar = mount(CheckinCalendar, { props })
  await vi.advanceTimersByTimeAsync(90_000)
  expect(calendar.emitted('update:modelValue')).toEqual([['2027-02-01']])
  expect(calendar.text()).toContain('2027年2月')
})

test("turns from the month to its first week, not to the chosen day's", async () => {
  const props = { modelValue: '2027-01-13', checkedDates: [], uncheckedDates: [], isLiveDates: [] }
  vi.useFakeTimers({ now: new Date(2027, 0, 4, 9) })
  const calendar = mount(CheckinCalendar, { props })
  const button = (name: string) => calendar.findAll('button').find((each) => each.text() === name)!
  await button('月').trigger('click')
  await button('周').trigger('click')
  expect(calendar.emitted('period')!.at(-1)).toEqual(['2026-12-28', '2027-01-03'])
})

import type { CalendarCell } from '@/core/formats/time'
import { addMonths, monthWeeks, type Month } from '@/components/time/monthWeeks'

/** A week of a month. One that spans two months is a page of each. */
export interface CheckinPage extends Month {
  week: number
}

const FIRST_YEAR = 2024

export const weeksOf = (month: Month, sixRows = false) => monthWeeks(month, { mondayFirst: true, sixRows })

export const pageOf = (day: CalendarCell): CheckinPage => ({
  year: day.year,
  month: day.month,
  week: weeksOf(day).findIndex((week) => week.some(({ dateStr }) => dateStr === day.dateStr)),
})

/** The calendar ends with next year, and begins anew beyond either end. */
export function turnMonth(page: Month, step: 1 | -1): CheckinPage {
  const lastYear = new Date().getFullYear() + 1
  const { year, month } = addMonths(page, step)
  return { year: year < FIRST_YEAR ? lastYear : year > lastYear ? FIRST_YEAR : year, month, week: 0 }
}

export function turnWeek(page: CheckinPage, step: 1 | -1): CheckinPage {
  const week = page.week + step
  if (weeksOf(page)[week]) return { ...page, week }
  const next = turnMonth(page, step)
  return step > 0 ? next : { ...next, week: weeksOf(next).length - 1 }
}

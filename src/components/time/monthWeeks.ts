import { time, type CalendarCell } from '@/core/formats/time'

export interface Month {
  year: number
  /** 1 to 12 */
  month: number
}

export function cellOf(date: Date): CalendarCell {
  return { date, ...time.getYearMonthDay(date), dateStr: time.formatTimeComm(date, 'Y-M-D') }
}

export function addMonths({ year, month }: Month, months: number): Month {
  const first = new Date(year, month - 1 + months, 1)
  return { year: first.getFullYear(), month: first.getMonth() + 1 }
}

/** The weeks that hold a day of the month; with `sixRows` always six, so that all months are equally high. */
export function monthWeeks({ year, month }: Month, { mondayFirst = false, sixRows = false } = {}) {
  const before = (new Date(year, month - 1, 1).getDay() + (mondayFirst ? 6 : 0)) % 7
  const days = new Date(year, month, 0).getDate()
  return Array.from({ length: sixRows ? 6 : Math.ceil((before + days) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, day) => cellOf(new Date(year, month - 1, 1 - before + week * 7 + day))),
  )
}

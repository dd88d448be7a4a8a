import { DAY } from '@/kit/base/clock'
import { time as ours, type CalendarCell, type WeekDay } from '@/core/formats/time'

/** The month in whole weeks. A week that begins on Sunday gives a month that does so too a full week before it. */
function generateCalendar(year: number, month: number, mondayFirst = true): CalendarCell[] {
  const weekday = new Date(year, month - 1, 1).getDay()
  const before = mondayFirst ? (weekday + 6) % 7 : weekday || 7
  const length = [5, 6, 0].includes(weekday) ? 42 : 35
  return Array.from({ length }, (_, index) => {
    const date = new Date(year, month - 1, 1 + index - before)
    return { date, ...ours.getYearMonthDay(date), dateStr: ours.formatTimeComm(date, 'Y-M-D') }
  })
}

/** The present week. */
const getWeekCalendar = (): WeekDay[] =>
  ours.getWeekDays().calendar.map(({ date, day, isDaka }) => ({ date, day, isDaka }))

export const time = {
  ...ours,
  generateCalendar,
  getWeekCalendar,
  getWeek: getWeekCalendar,
  secondsFormatTime2: ours.secondsFormatTime,
  /** Whole days between two dates; a part of a day counts only when the second one is earlier. */
  getDays: (first: Date, second: Date) => Math.abs(Math.floor((second.getTime() - first.getTime()) / DAY)),
}

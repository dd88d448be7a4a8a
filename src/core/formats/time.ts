export interface CalendarCell {
  date: Date
  year: number
  month: number
  day: number
  dateStr: string
}

/** A day of a week strip. The page that shows it sets the check-in mark. */
export interface WeekDay {
  date: string
  day: number
  isDaka: boolean
}

const padZero = (value: number | string) => String(value).padStart(2, '0')

/** "Y-M-D h:m:s": each letter stands for its value once; all else is copied. */
function formatTimeComm(date: Date, pattern: string): string {
  const values = {
    Y: date.getFullYear(),
    M: padZero(date.getMonth() + 1),
    D: padZero(date.getDate()),
    h: padZero(date.getHours()),
    m: padZero(date.getMinutes()),
    s: padZero(date.getSeconds()),
  }
  return Object.entries(values).reduce((text, [letter, value]) => text.replace(letter, String(value)), pattern)
}

/** Reads milliseconds, or a text such as "2025-01-31 12:00:00" or "2025/1/31", as the phone's local time, whatever zone it names. */
function readDate(value: string | number): Date {
  const text = String(value)
  if (!/[-/]/.test(text)) return new Date(Number(text))
  const [year = Number.NaN, month = 1, day = 1, hours = 0, minutes = 0, seconds = 0] =
    text.slice(0, 19).match(/\d+/g)?.map(Number) ?? []
  return new Date(year, month - 1, day, hours, minutes, seconds)
}

const formatTime = (value: string | number | null | undefined, pattern: string) =>
  value ? formatTimeComm(readDate(value), pattern) : ''

const dateText = (date: Date, separator = '-') => formatTimeComm(date, ['Y', 'M', 'D'].join(separator))

const getYearMonthDay = (date: Date) => ({
  year: date.getFullYear(),
  month: date.getMonth() + 1,
  day: date.getDate(),
})

const addDays = (date: Date, days: number) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)

/** Monday to Sunday of the week that holds the date. */
const weekOf = (date: Date) => Array.from({ length: 7 }, (_, index) => addDays(date, index - ((date.getDay() + 6) % 7)))

const weekDay = (date: Date): WeekDay => ({ date: dateText(date), day: date.getDate(), isDaka: false })

/** The week `offset` weeks from the date, which moves along: pass `selectDay` on to step from week to week. */
function getWeekDays(offset = 0, selectDay = new Date()) {
  selectDay.setDate(selectDay.getDate() + 7 * offset)
  const calendar = weekOf(selectDay).map((date) => ({ ...weekDay(date), dates: formatTimeComm(date, 'Y年M月') }))
  return { selectDay, calendar }
}

/** 305 seconds are "05:05"; from an hour on the hours stand before. */
function secondsFormatTime(seconds: number): string {
  const whole = Math.floor(seconds)
  const parts = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60]
  return (parts[0] ? parts : parts.slice(1)).map(padZero).join(':')
}

/** The length of a film, which some services give as a finished text. */
export function durationText(duration: number | string): string {
  if (!duration) return ''
  return String(duration).includes(':') ? String(duration) : secondsFormatTime(Number(duration))
}

/** Dates, times and durations as pages show and send them, in the phone's local time. */
export const time = {
  padZero,
  readDate,
  formatTimeComm,
  formatTime,
  formatDateTime: (date: Date, separator = '-') => `${dateText(date, separator)} ${formatTimeComm(date, 'h:m:s')}`,
  getCurrentTime: (pattern: string) => formatTimeComm(new Date(), pattern),
  getToday: (separator = '-') => dateText(new Date(), separator),
  /** What to call a chosen day. */
  dayWord: (date: string) => (date === dateText(new Date()) ? '今日' : '当日'),
  getYearMonthDay,
  dateConvert: (year: number | string, monthIndex: number | string, day: number | string) =>
    new Date(Number(year), Number(monthIndex), Number(day)),
  getMonthDay(date: Date | number | string, separator = '-') {
    const { month, day } = getYearMonthDay(date instanceof Date ? date : readDate(date))
    return `${month}${separator}${day}`
  },
  getYearMonthDayStr: (text: string | null | undefined, separator = '-') =>
    text ? Object.values(getYearMonthDay(readDate(text))).join(separator) : '',
  getWeekDays,
  secondsFormatTime,
}

/** The length of a day, in milliseconds. */
export const DAY = 86_400_000

const two = (value: number) => String(value).padStart(2, '0')

/** "2025-01-31", in the zone that the server runs in. */
export const dayText = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** "2025-01-31 12:00:00", the form of every time that the services answer. */
export const timeText = (date: Date) =>
  `${dayText(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

/** "2025-01-31" as learners read it: "1月31日". */
export function dayName(day: string) {
  const [, month, date] = day.split('-').map(Number)
  return `${month}月${date}日`
}

/** The milliseconds of such a time. */
export const msOf = (time: string) => new Date(time.replace(' ', 'T')).getTime()

/** The date so many days after another. */
export function dayAfter(day: string, distance: number) {
  const date = new Date(`${day}T12:00`)
  date.setDate(date.getDate() + distance)
  return dayText(date)
}

const noonOf = (day: string) => msOf(`${day} 12:00:00`)

export const daysBetween = (day: string, later: string) => Math.round((noonOf(later) - noonOf(day)) / DAY)

export const newestFirst = <Row extends { id: number; time: string }>(rows: readonly Row[]) =>
  rows.toSorted((one, other) => other.time.localeCompare(one.time) || other.id - one.id)

/** Calendars name their days without leading zeros: "2025-3-1" is "2025-03-01". */
const padded = (day: string) => day.replace(/\b\d\b/g, '0$&')

/** Tells of a day whether it lies in the period that a calendar asks for. */
export const within =
  ({ startDate, endDate }: { startDate: string; endDate: string }) =>
  (day: string) =>
    padded(startDate) <= day && day <= padded(endDate)

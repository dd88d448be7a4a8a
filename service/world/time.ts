const two = (value: number) => String(value).padStart(2, '0')

/** "2025-01-31", in the zone that the server runs in. */
export const dayText = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** "2025-01-31 12:00:00", the form of every time that the services answer. */
export const timeText = (date: Date) =>
  `${dayText(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

/** The milliseconds of such a time. */
export const msOf = (time: string) => new Date(time.replace(' ', 'T')).getTime()

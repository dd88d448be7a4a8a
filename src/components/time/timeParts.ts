import { DAY } from '@/kit/base/clock'

const units = [
  ['DD', DAY],
  ['HH', 3_600_000],
  ['mm', 60_000],
  ['ss', 1000],
  ['SSS', 1],
] as const

export function timeParts(value: number) {
  return {
    days: Math.floor(value / DAY),
    hours: Math.floor(value / 3_600_000) % 24,
    minutes: Math.floor(value / 60_000) % 60,
    seconds: Math.floor(value / 1000) % 60,
    milliseconds: Math.floor(value % 1000),
  }
}

export type TimeParts = ReturnType<typeof timeParts>

/** What the pattern has no place for goes into the next smaller unit: two hours as "mm:ss" are "120:00". */
export function formatDuration(value: number, pattern: string) {
  let rest = value
  let text = pattern
  for (const [token, length] of units.filter(([token]) => pattern.includes(token))) {
    text = text.replace(token, String(Math.floor(rest / length)).padStart(token.length, '0'))
    rest %= length
  }
  return text
}

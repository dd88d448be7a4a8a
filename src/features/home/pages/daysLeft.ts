import type { Countdown } from '../calls'

/** Empty while the day of the exam is unknown. */
export const daysLeftOf = (countdown: Countdown | null) =>
  !countdown || countdown.model === 'Text' || countdown.value === '0' ? '' : countdown.value

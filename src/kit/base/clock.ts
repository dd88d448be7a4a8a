/** The length of a day, in milliseconds. */
export const DAY = 86_400_000

/** How far the phone's clock has ever been ahead of the browser's stopwatch. */
let lead = -Infinity

/** Milliseconds as `Date.now()` gives them, but never going back. Unlike the stopwatch it runs while the phone sleeps. */
export function steadyNow() {
  const stopwatch = performance.now()
  lead = Math.max(lead, Date.now() - stopwatch)
  return Math.round(stopwatch + lead)
}

export const sleep = (ms = 30) => new Promise<void>((resolve) => setTimeout(resolve, ms))

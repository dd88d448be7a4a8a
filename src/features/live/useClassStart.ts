import { watch } from 'vue'
import { DAY } from '@/kit/base/clock'
import { onShow } from '@/kit/pages/page'
import { time } from '@/core/formats/time'
import { useLater } from '@/core/loading/useLater'

/** The phone's clock may be a little ahead of the service's. */
const GRACE = 3000
/** Without the end of a time span, as in "2025-01-31 20:00-21:30". */
const startOf = (text: string) => time.readDate(text.slice(0, 16)).getTime()

/** "01-04 19:30" with its year: this one, or the next at the turn of the year. */
export function withYear(start: string) {
  const year = new Date().getFullYear()
  const thisYear = `${year}-${start}`
  return startOf(thisYear) < Date.now() - 180 * DAY ? `${year + 1}-${start}` : thisYear
}

/** Loads the classes on show anew when the next of them begins, so that who waits for it can go in. */
export function useClassStart(startTimes: () => string[], load: () => unknown) {
  const loadLater = useLater(load)

  function awaitNext() {
    const waits = startTimes().map((text) => startOf(text) - Date.now())
    const next = Math.min(...waits.filter((wait) => wait > 0))
    if (next < DAY) loadLater(next + GRACE)
  }

  watch(startTimes, awaitNext, { immediate: true })
  // After the phone has slept the timer would be late, and a list that is still the same sets no other.
  onShow(awaitNext)
}

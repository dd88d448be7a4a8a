import { watch } from 'vue'
import { time } from '@/core/formats/time'
import { useLater } from '@/core/loading/useLater'

/** The phone's clock may be a little ahead of the service's. */
const GRACE = 3000
const DAY = 86_400_000

/** Loads the classes on show anew when the next of them begins, so that who waits for it can go in. */
export function useClassStart(startTimes: () => string[], load: () => unknown) {
  const loadLater = useLater(load)

  function awaitNext(texts: string[]) {
    const waits = texts.map((text) => time.readDate(text).getTime() - Date.now())
    const next = Math.min(...waits.filter((wait) => wait > 0))
    if (next < DAY) loadLater(next + GRACE)
  }

  watch(startTimes, awaitNext, { immediate: true })
}

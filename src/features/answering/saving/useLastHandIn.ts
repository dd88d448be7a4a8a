import { ref } from 'vue'
import { sleep } from '@/kit/base/clock'

const RETRY_MS = 5000

/** When the time is up, the paper goes in as soon as the service can be reached, even when the page is gone by then. */
export function useLastHandIn(tryToHandIn: () => Promise<boolean>) {
  /** The time is up, but the service can't be reached. */
  const isStranded = ref(false)

  async function handInAtLast(firstTry = tryToHandIn()) {
    for (let isHandedIn = await firstTry; !isHandedIn; isHandedIn = await tryToHandIn()) {
      isStranded.value = true
      await sleep(RETRY_MS)
    }
    isStranded.value = false
  }

  return { isStranded, handInAtLast }
}

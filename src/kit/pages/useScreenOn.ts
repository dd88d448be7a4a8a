import { watch } from 'vue'
import { usePage } from './page'

/** Keeps the screen from dimming while the page shows, where the phone allows it. */
export function useScreenOn() {
  const { visible } = usePage()
  watch(visible, (isShown, _, onCleanup) => isShown && onCleanup(keepScreenOn()), { immediate: true })
}

/** Returns what ends that. */
function keepScreenOn() {
  const lock = navigator.wakeLock?.request('screen').catch(() => undefined)
  return () => void lock?.then((held) => held?.release())
}

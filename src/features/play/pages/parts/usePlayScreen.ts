import { watchSyncEffect } from 'vue'
import { usePage } from '@/kit/pages/page'
import { useScreenOn } from '@/kit/pages/useScreenOn'
import { setStatusBarStyle } from '@/kit/phone/device'

/** The phone while a film is on it: awake, with light signs over the black top, and no swipe that leaves the page. */
export function usePlayScreen() {
  const { visible, setBackSwipe } = usePage()
  setBackSwipe(false)
  watchSyncEffect(() => setStatusBarStyle(visible.value ? 'light' : 'dark'))
  useScreenOn()
}

import { onBeforeUnmount, readonly, ref, watch } from 'vue'
import { topPage } from '@/kit/pages/stack'
import { setFullScreen } from '@/kit/phone/device'
import { turnScreen } from '@/kit/phone/tools'

/** Lays the phone on its side for a player. No other page, and no page after the player, finds it that way. */
export function useFullScreen(onChange: (isFull: boolean) => void) {
  const isFull = ref(false)

  function turn(full: boolean) {
    if (full === isFull.value) return
    isFull.value = full
    turnScreen(full)
    setFullScreen(full)
    onChange(full)
  }

  const leave = () => turn(false)
  /** A browser ends its own full screen at the back button, and tells the page nothing else. */
  const followBrowser = () => document.fullscreenElement || leave()

  watch(topPage, leave, { flush: 'sync' })
  document.addEventListener('fullscreenchange', followBrowser)
  onBeforeUnmount(() => {
    document.removeEventListener('fullscreenchange', followBrowser)
    leave()
  })

  return { isFull: readonly(isFull), turn, leave }
}

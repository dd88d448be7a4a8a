import { onScopeDispose } from 'vue'

/** Tells a long press from a tap: listen with `v-on="press"`. A finger that moves does neither. */
export function useLongPress({ onTap, onPress }: { onTap?: () => void; onPress: () => void }) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let wasPressed = false
  const disarm = () => clearTimeout(timer)
  onScopeDispose(disarm)

  return {
    touchstart() {
      wasPressed = false
      timer = setTimeout(() => {
        wasPressed = true
        onPress()
      }, 500)
    },
    touchmove: disarm,
    touchend(event: Event) {
      disarm()
      // The click would land on what the press has opened, and close it.
      if (wasPressed && event.cancelable) event.preventDefault()
    },
    touchcancel: disarm,
    click() {
      if (!wasPressed) onTap?.()
      wasPressed = false
    },
    contextmenu: (event: Event) => event.preventDefault(),
  }
}

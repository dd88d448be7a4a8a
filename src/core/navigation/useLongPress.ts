import { onScopeDispose } from 'vue'

/** A finger that rests still trembles by a few pixels, and an iPhone tells each of them. */
const tremble = 10

/** Tells a long press from a tap: listen with `v-on="press"`. A finger that moves does neither. */
export function useLongPress({ onTap, onPress }: { onTap?: () => void; onPress: () => void }) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let wasPressed = false
  let start = { clientX: 0, clientY: 0 }
  const disarm = () => clearTimeout(timer)
  onScopeDispose(disarm)

  return {
    touchstart({ touches }: TouchEvent) {
      disarm()
      wasPressed = false
      start = touches[0]!
      timer = setTimeout(() => {
        wasPressed = true
        onPress()
      }, 500)
    },
    touchmove({ touches: [finger] }: TouchEvent) {
      if (Math.hypot(finger!.clientX - start.clientX, finger!.clientY - start.clientY) > tremble) disarm()
    },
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

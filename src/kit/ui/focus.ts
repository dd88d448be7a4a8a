/*
 * Remembers which element had the focus when a panel opens, moves the focus inside, and gives it
 * back on closing or unmounting. The caller must pass the panel's key presses to the returned
 * handler, which turns Tab round at both ends.
 */
import { nextTick, onBeforeUnmount, watch } from 'vue'

const focusable = 'a[href], button:not(:disabled), input, textarea, select, [contenteditable="true"], [tabindex="0"]'

/** The keyboard stays in the panel while it is open, and goes back to where it was. */
export function useFocusTrap(panel: () => HTMLElement | null | undefined, isOpen: () => boolean) {
  let before: Element | null = null

  function release() {
    if (before instanceof HTMLElement) before.focus({ preventScroll: true })
    before = null
  }

  watch(
    isOpen,
    async (open) => {
      if (!open) return release()
      before = document.activeElement
      // The panel must be drawn before it can take the focus. It may have closed meanwhile, so
      // `isOpen` is asked again.
      await nextTick()
      const element = panel()
      if (isOpen() && !element?.contains(document.activeElement)) element?.focus({ preventScroll: true })
    },
    { immediate: true, flush: 'post' },
  )
  onBeforeUnmount(release)

  return function keepInside(event: KeyboardEvent) {
    if (event.key !== 'Tab') return
    const stops = [...(panel()?.querySelectorAll<HTMLElement>(focusable) ?? [])]
    const leaves = event.shiftKey ? stops[0] : stops.at(-1)
    // Between the ends the browser moves the focus itself. From the last stop Tab goes to the
    // first, and Shift+Tab the other way.
    if (document.activeElement !== leaves && document.activeElement !== panel()) return
    event.preventDefault()
    ;(event.shiftKey ? stops.at(-1) : stops[0])?.focus()
  }
}

let busy = false

/**
 * Lets one tap through at a time. The whole app shares the one flag, so a tap on another control within `wait` ms is
 * dropped as well: that is what keeps a double tap from opening two pages.
 */
export function throttle(action: () => void, wait = 500, immediate = true) {
  if (busy) return
  busy = true
  if (!immediate) {
    setTimeout(() => {
      busy = false
      action()
    }, wait)
    return
  }
  try {
    action()
  } finally {
    setTimeout(() => (busy = false), wait)
  }
}

import { watch } from 'vue'

type Guard = () => boolean

const guards = new Set<Guard>()

/**
 * For what lies over a page: it is asked before the page when the phone's back button is pressed, the newest first.
 * Answering true ends the matter. Returns what takes the guard away again.
 */
export function guardBack(guard: Guard) {
  guards.add(guard)
  return () => void guards.delete(guard)
}

/**
 * The same as long as something lies open over the page: the button closes it, and the page stays. While its page is
 * out of sight it lets the button pass, but keeps its place: after a pause of the app, a dialog over it still comes first.
 */
export function closeOnBack(isOpen: () => boolean, close: () => void, isInSight = () => true) {
  const guard = () => {
    if (!isInSight()) return false
    close()
    return true
  }
  watch(isOpen, (open, _, onCleanup) => open && onCleanup(guardBack(guard)), { immediate: true })
}

export const isBackTaken = () => [...guards].toReversed().some((guard) => guard())

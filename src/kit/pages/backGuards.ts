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

export const isBackTaken = () => [...guards].toReversed().some((guard) => guard())

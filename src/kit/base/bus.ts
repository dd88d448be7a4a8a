import { callEach } from './callEach'

type Listener = (payload: any) => void

const listeners = new Map<string, Set<Listener>>()

/** Returns what stops the listening. */
export function on<T = unknown>(event: string, listener: (payload: T) => void) {
  const all = listeners.get(event) ?? new Set<Listener>()
  listeners.set(event, all.add(listener))
  return () => off(event, listener)
}

export function off<T = unknown>(event: string, listener: (payload: T) => void) {
  listeners.get(event)?.delete(listener)
}

/** Every listener has run when this returns. */
export function emit(event: string, payload?: unknown) {
  callEach(listeners.get(event), payload)
}

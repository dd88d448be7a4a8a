import { steadyNow } from './clock'

const heard = ['click', 'input', 'change', 'keydown', 'touchstart', 'touchmove', 'touchend'] as const

/**
 * Vue ignores an event that seems older than its listener. It reads both times from the phone's clock, so after that
 * was set back no tap would reach an outer element: hence it gets the event's time from a clock that never goes back.
 */
export function keepEventsSteady() {
  steadyNow()
  for (const type of heard) {
    addEventListener(type, (event) => Object.assign(event, { _vts: steadyNow() }), { capture: true, passive: true })
  }
}

import type { useAnswer } from '@/core/loading/useAnswer'

/** Of sections that come one by one: why there is none of them yet. */
export function stateOf(parts: Pick<ReturnType<typeof useAnswer>, 'state'>[]) {
  const states = parts.map(({ state }) => state.value)
  if (states.some((state) => !state || state === 'empty')) return undefined
  return states.includes('loading') ? 'loading' : 'failed'
}

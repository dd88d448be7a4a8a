import { msOf } from './time'
import type { World } from './world'

const REPEATED_WITHIN = 10 * 60_000

/** Whether what is sent now is the learner's latest entry, sent again because its answer was lost. */
export function isRepeated<Entry extends { time: string }>(world: World, own: readonly Entry[], sent: Partial<Entry>) {
  const last = own.at(-1)
  if (!last || world.ms - msOf(last.time) > REPEATED_WITHIN) return false
  return Object.entries(sent).every(([field, value]) => last[field as keyof Entry] === value)
}

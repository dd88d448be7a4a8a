import { done, refuse } from '../protocol/answers'
import { DAY, msOf } from './time'
import type { World } from './world'

const REPEATED_WITHIN = 10 * 60_000
const KEPT_IN_FORM = 7 * DAY

function areAlike<Entry>(entry: Entry, sent: Partial<Entry>) {
  return Object.entries(sent).every(([field, value]) => entry[field as keyof Entry] === value)
}

/** Whether what is sent now is the learner's latest entry, sent again because its answer was lost. */
export function isRepeated<Entry extends { time: string }>(world: World, own: readonly Entry[], sent: Partial<Entry>) {
  const last = own.at(-1)
  if (!last || world.ms - msOf(last.time) > REPEATED_WITHIN) return false
  return areAlike(last, sent)
}

/**
 * The same for words about one thing. They wait in their form while the answer is lost, so they may come again days
 * later, and after others. Much later the same question is a new one.
 */
export const hasWritten = <Entry extends { time: string }>(
  world: World,
  own: readonly Entry[],
  sent: Partial<NoInfer<Entry>>,
) => own.some((entry) => world.ms - msOf(entry.time) < KEPT_IN_FORM && areAlike(entry, sent))

/**
 * How a deletion went, by what is left under its id: a row out of the learner's reach. One that was gone before was
 * deleted by a call whose answer was lost, or on another phone.
 */
export const deletion = (left: unknown) => (left ? refuse('NOT_FOUND', '内容不存在或已删除') : done('删除成功'))

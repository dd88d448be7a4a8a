import { time } from '@/core/formats/time'
import type { ChapterNode } from '../calls'

export type TestFilter = 'started' | 'notStarted'

const startOf = ({ startDate }: ChapterNode) => (startDate ? time.readDate(startDate).getTime() : 0)

/** The tests that begin today or have begun, the latest first; or those still to come, the next first. */
export function filterTests(tests: ChapterNode[], filter: TestFilter) {
  const tomorrow = new Date().setHours(24, 0, 0, 0)
  return filter === 'started'
    ? tests.filter((test) => startOf(test) < tomorrow).sort((one, other) => startOf(other) - startOf(one))
    : tests.filter((test) => startOf(test) >= tomorrow).sort((one, other) => startOf(one) - startOf(other))
}

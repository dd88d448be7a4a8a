import { afterEach, expect, it, vi } from 'vitest'
import type { ChapterNode } from '../calls'
import { filterTests } from './testFilter'

afterEach(() => vi.useRealTimers())

it('counts a test of tonight as begun, and one without a date as the oldest', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 8) })
  const dates = [undefined, '2026-05-20 09:00', '2026-05-01 09:00', '2026-05-13 00:00', '2026-05-12 23:00']
  const tests = dates.map((startDate, id) => ({ id, startDate }) as ChapterNode)
  expect(filterTests(tests, 'started').map(({ id }) => id)).toEqual([4, 2, 0])
  expect(filterTests(tests, 'notStarted').map(({ id }) => id)).toEqual([3, 1])
})

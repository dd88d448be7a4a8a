import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { beginStartRush, countCall, isStartRush } from './startRush'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const after = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

it.each([
  ['has its answers', 1000, 1200, 1600],
  ['has waited long for a slow service', 20_000, 2900, 3100],
])('lasts until the first page %s', async (_what, answerAt, stillOnAt, overAt) => {
  beginStartRush(Promise.resolve())
  void countCall(after(answerAt))
  await vi.advanceTimersByTimeAsync(stillOnAt)
  expect(isStartRush()).toBe(true)
  await vi.advanceTimersByTimeAsync(overAt - stillOnAt)
  expect(isStartRush()).toBe(false)
})

import { expect, it, vi } from 'vitest'
import { afterStartRush, beginStartRush, countCall, isStartRush } from './startRush'

it('lasts until the first page has its answers, or until the learner leaves', async () => {
  vi.useFakeTimers()
  beginStartRush(Promise.resolve())
  void countCall(new Promise(() => {}))
  await vi.advanceTimersByTimeAsync(1000)
  expect(isStartRush()).toBe(true)
  document.dispatchEvent(new Event('visibilitychange'))
  await afterStartRush()
  expect(isStartRush()).toBe(false)
})

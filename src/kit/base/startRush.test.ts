import { expect, it, vi } from 'vitest'
import { afterStartRush, beginStartRush, countCall } from './startRush'

it('lasts until the first page has its answers, or until the learner leaves', async () => {
  vi.useFakeTimers()
  beginStartRush(Promise.resolve())
  void countCall(new Promise(() => {}))
  const isOver = vi.fn()
  void afterStartRush().then(isOver)
  await vi.advanceTimersByTimeAsync(1000)
  expect(isOver).not.toBeCalled()
  document.dispatchEvent(new Event('visibilitychange'))
  await afterStartRush()
  expect(isOver).toBeCalled()
})

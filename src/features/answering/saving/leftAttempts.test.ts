/*
 * Checks how long `pauseLeft` goes on trying, with fake timers in place of the real wait between
 * two tries.
 */
import { expect, it, vi } from 'vitest'
import { userCache } from '@/core/storage/userCache'
import { pauseLeft, takeUp } from './leftAttempts'

vi.useFakeTimers()
vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)

const answer = (resultCode: string) => ({ resultCode, resultMsg: '' }) as never

it('pauses an attempt that was left in a tunnel once the network is back', async () => {
  const pause = vi.fn().mockResolvedValue(answer('SUCCESS')).mockResolvedValueOnce(answer('fails'))
  void pauseLeft(1, pause)
  await vi.advanceTimersByTimeAsync(60_000)
  // The second try succeeds after five seconds and ends the loop, so the rest of the minute brings
  // no third.
  expect(pause).toHaveBeenCalledTimes(2)
})

it('pauses no attempt that the learner has taken up again', async () => {
  const pause = vi.fn().mockResolvedValue(answer('fails'))
  void pauseLeft(1, pause)
  await vi.advanceTimersByTimeAsync(100)
  // Comes during the wait after the first try. The attempt was left as the number 1, but both
  // sides compare it as a string.
  takeUp('1')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(pause).toHaveBeenCalledTimes(1)
})

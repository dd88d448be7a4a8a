/*
 * Tests three helpers behind the settings page: how a size reads, what clearing the cache removes,
 * and how taps add up to a series.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { clearCache, fileExists, getCacheSize, keepTempFile, saveFile } from '@/kit/data/files'
import { cacheText } from './cacheText'
import { everyTenthTap } from './hidden'

afterEach(() => vi.useRealTimers())

// One byte below 1024 ** 2 is 1023.999 KB, which rounding would turn into 1024KB.
it.each([
  [0, '0B'],
  [1023, '1023B'],
  [1536, '1.5KB'],
  [1024 ** 2 - 1, '1023.99KB'],
  [1024 ** 2, '1M'],
  [5 * 1024 ** 3, '5120M'],
])('%i bytes read as %s', (bytes, text) => expect(cacheText(bytes)).toBe(text))

it('clears what was fetched, and not what was kept', async () => {
  const fetched = keepTempFile(new Blob(['12345']))
  const kept = await saveFile(fetched)
  // Five bytes are the fetched file alone; the kept copy isn't counted.
  expect(await getCacheSize()).toBe(5)
  await clearCache()
  expect([await getCacheSize(), await fileExists(fetched), await fileExists(kept)]).toEqual([0, false, true])
})

// A gap of exactly 1000 ms still continues a series, so 20 taps make two. At 1001 ms each tap
// starts again from one.
it.each([
  [20, 1000, 2],
  [20, 1001, 0],
  [9, 100, 0],
])('%i taps, %i ms apart, count as %i series', (taps, gap, series) => {
  vi.useFakeTimers()
  const action = vi.fn()
  const tap = everyTenthTap(action, 1000)
  for (let count = 0; count < taps; count++) {
    vi.advanceTimersByTime(gap)
    tap()
  }
  expect(action).toHaveBeenCalledTimes(series)
})

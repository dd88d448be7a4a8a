/*
 * Counts the wake locks held while a page is shown, hidden, shown again and unmounted.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { usedInPage } from './mountPage'
import { useScreenOn } from './useScreenOn'

it('lets the phone sleep while the page is hidden, and once it is closed', async () => {
  let held = 0
  async function request() {
    held++
    return { release: () => held-- }
  }
  vi.stubGlobal('navigator', { wakeLock: { request } })
  const { wrapper, turn } = usedInPage(useScreenOn)

  const counts: number[] = []
  for (const step of [() => {}, () => turn(false), () => turn(true), () => wrapper.unmount()]) {
    step()
    // Requests and releases both go through promises, so `held` is right only once these have
    // settled.
    await flushPromises()
    counts.push(held)
  }
  expect(counts).toEqual([1, 0, 1, 0])
})

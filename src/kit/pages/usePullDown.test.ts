/*
 * Plays a whole pull with hand-made touches, then checks the page and its listeners.
 */
import { expect, test, vi } from 'vitest'
import type { HostedPage } from './hostedPage'
import { usePullDown } from './usePullDown'

// Half of the finger's way counts, at most 90: 200 px pull 90 and pass the threshold of 60, while
// 100 px pull 50 and spring back.
test.each([
  { page: 'that listens', distance: 200, listeners: [vi.fn()], refreshes: true },
  { page: 'that listens', distance: 100, listeners: [vi.fn()], refreshes: false },
  { page: 'that would never end it', distance: 200, listeners: [], refreshes: false },
])('a pull of $distance px on a page $page refreshes: $refreshes', ({ distance, listeners, refreshes }) => {
  const scroller = document.createElement('div')
  // A plain object isn't reactive, so the watcher never starts the timer that would end the
  // refresh.
  const page = { scroller, refreshing: false, listeners: new Map([['pullDownRefresh', new Set(listeners)]]) }
  const at = (clientY: number) => ({ target: scroller, touches: [{ clientX: 0, clientY }] }) as unknown as TouchEvent
  const { pulled, touchstart, touchmove, touchend } = usePullDown(page as unknown as HostedPage)

  touchstart(at(0))
  touchmove(at(distance))
  touchend(at(distance))

  expect([page.refreshing, pulled.value]).toEqual([refreshes, 0])
  for (const listener of listeners) expect(listener).toHaveBeenCalledTimes(Number(refreshes))
})

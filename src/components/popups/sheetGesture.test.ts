/*
 * Plays whole touches on a bare element and reads from its `transform` where the sheet comes to
 * rest. `opened` first gives the `open` command, which a drag needs as its starting point. Each
 * `drag` then begins from the rest that the last one left.
 */
import { expect, it, vi } from 'vitest'
import { sheetDragGesture, sheetDragGesture1 } from './sheetGesture'

const touch = (clientY: number, timeStamp: number) =>
  ({ timeStamp, touches: [{ clientY }], changedTouches: [{ clientY }] }) as unknown as TouchEvent

/** A sheet of 600 px, opened in a window that is 800 px high. */
function opened(gestureOf: typeof sheetDragGesture, windowWidth = 375) {
  const sheet = document.createElement('div')
  const offset = () => Number.parseFloat(sheet.style.transform.replace('translateY(', ''))
  // The bottom edge moves with the offset, so `floor` comes to 800 at whatever rest a touch
  // begins.
  sheet.getBoundingClientRect = () => ({ height: 600, bottom: 800 + offset() }) as DOMRect
  const report = vi.fn()
  const gesture = gestureOf(sheet, report)
  gesture.changeWindow({ active: 'open', windowWidth, windowHeight: 800, contentH: 600 })

  function drag(from: number, to: number, ms: number) {
    gesture.touchstart(touch(from, 0))
    gesture.touchmove(touch(to, ms))
    gesture.touchend(touch(to, ms))
    return offset()
  }
  return { drag, report }
}

// 100 px at 0.1 px/ms stays under both limits. 250 px is a fling that ends 160 px above the floor,
// less than half of 800; 60 px at 0.6 px/ms ends at 470, more than half.
it.each([
  ['a slow drag snaps back', 390, 490, 1000, 180],
  ['a long one down collapses it', 390, 640, 2000, 485],
  ['a flick into the upper half opens it fully', 390, 330, 100, 0],
])('%s', (_, from, to, ms, rest) => {
  const { drag, report } = opened(sheetDragGesture)
  expect(drag(from, to, ms)).toBe(rest)
  // The first `h` is 0 because no touch has measured the sheet yet.
  expect(report.mock.calls).toEqual([[{ h: 0, stata: 'open' }], [{ h: 600 - rest }]])
})

it.each([
  [sheetDragGesture, 180],
  [sheetDragGesture1, 0],
])('rises from collapsed to its next rest', (gestureOf, rest) => {
  const { drag } = opened(gestureOf)
  expect(drag(390, 700, 100)).toBe(485)
  expect(drag(700, 640, 100)).toBe(rest)
})

it('collapses on a pad that lies on its side, too', () => {
  // The width counts as 450 at most: 450 * 230 / 750 = 138 px still show, and 600 - 138 = 462.
  expect(opened(sheetDragGesture, 1180).drag(390, 640, 2000)).toBe(462)
})

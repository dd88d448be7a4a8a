import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useLongPress } from './useLongPress'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const at = (clientX: number) => ({ touches: [{ clientX, clientY: 0 }] }) as unknown as TouchEvent

it.each([
  ['rests', 0, 1],
  ['trembles', 3, 1],
  ['scrolls', 30, 0],
])('a finger that %s presses or not', (_, moved, presses) => {
  const onPress = vi.fn()
  const press = effectScope().run(() => useLongPress({ onPress }))!
  press.touchstart(at(0))
  press.touchmove(at(moved))
  vi.advanceTimersByTime(500)
  expect(onPress).toHaveBeenCalledTimes(presses)
})

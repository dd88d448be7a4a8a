import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useClassStart, withYear } from './useClassStart'

it('loads once when the next class begins, and not again for one that the service holds back', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 8, 19, 59) })
  const classes = ref(['2027-03-08 18:00', '2027-03-08 20:00', '2027-03-12 20:00', ''])
  const load = vi.fn(() => (classes.value = [...classes.value]))
  const page = effectScope()
  page.run(() => useClassStart(() => classes.value, load))

  vi.advanceTimersByTime(60_000)
  expect(load).not.toHaveBeenCalled()
  vi.advanceTimersByTime(3_600_000)
  expect(load).toHaveBeenCalledOnce()
  page.stop()
  vi.useRealTimers()
})

it('loads in the new year what begins just after midnight, though its list names no year', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59) })
  const load = vi.fn()
  const page = effectScope()
  page.run(() => useClassStart(() => ['12-31 20:00-21:30', '01-01 00:00-23:59'].map(withYear), load))
  vi.advanceTimersByTime(120_000)
  expect(load).toHaveBeenCalledOnce()
  page.stop()
  vi.useRealTimers()
})

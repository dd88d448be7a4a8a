import { afterEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { usedInPage } from '@/kit/pages/mountPage'
import { useClassStart, withYear } from './useClassStart'

afterEach(() => vi.useRealTimers())

it('loads once when the next class begins, and not again for one that the service holds back', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 8, 19, 59) })
  const classes = ref(['2027-03-08 18:00', '2027-03-08 20:00', '2027-03-12 20:00', ''])
  const load = vi.fn(() => (classes.value = [...classes.value]))
  const { wrapper } = usedInPage(() => useClassStart(() => classes.value, load))

  vi.advanceTimersByTime(60_000)
  expect(load).not.toHaveBeenCalled()
  vi.advanceTimersByTime(3_600_000)
  expect(load).toHaveBeenCalledOnce()
  wrapper.unmount()
})

it('is in time for who comes back shortly before, though the phone has slept since the morning', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 8, 7, 30) })
  const load = vi.fn()
  const { wrapper, turn } = usedInPage(() => useClassStart(() => ['2027-03-08 20:00'], load))
  turn(false)
  vi.setSystemTime(new Date(2027, 2, 8, 19, 59))
  turn(true)

  vi.advanceTimersByTime(120_000)
  expect(load).toHaveBeenCalledOnce()
  wrapper.unmount()
})

it('loads in the new year what begins just after midnight, though its list names no year', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59) })
  const load = vi.fn()
  const { wrapper } = usedInPage(() =>
    useClassStart(() => ['12-31 20:00-21:30', '01-01 00:00-23:59'].map(withYear), load),
  )
  vi.advanceTimersByTime(120_000)
  expect(load).toHaveBeenCalledOnce()
  wrapper.unmount()
})

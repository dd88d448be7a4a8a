import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useClassStart } from './useClassStart'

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

/*
 * Mounts the calendar with 2 March marked and checks the label that its button gets under
 * different props. The login, the date and the answers of `request.model` are all fixed, so only
 * the props tell the cases apart.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, onTestFinished, vi } from 'vitest'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import SwiperCalendar from './SwiperCalendar.vue'

it.each([
  [{ rkcenter: true }, '3月2，已打卡'],
  [{}, '3月2，有课'],
  [{ starDates: ['2026-03-02'] }, '3月2，待完成'],
])('tells a screen reader what a marked day means: %o', async (props, name) => {
  // Only `Date` is faked; timers stay real, so that `flushPromises` can finish.
  vi.useFakeTimers({ now: new Date(2026, 2, 4), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  setActivePinia(createPinia())
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  vi.spyOn(request, 'model').mockImplementation(
    async (path) =>
      (path === api.NewUser.SIGNINCALENDER ? [{ date: '2026-03-02', sign: 'Y' }] : ['2026-03-02']) as never,
  )
  const calendar = mount(SwiperCalendar, { props })
  await flushPromises()
  const marked = calendar.findAll('button').map((button) => button.attributes('aria-label'))
  // The prefix fits "3月20" to "3月29" too, so the single hit also shows that no such label is
  // drawn.
  expect(marked.filter((label) => label?.startsWith('3月2'))).toEqual([name])
})

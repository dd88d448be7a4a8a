import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useDailyPractice } from './useDailyPractice'

const post = vi.spyOn(request, 'post')
const isLogin = vi.spyOn(userCache, 'isLoginSync')
const sentTo = (path: string) => post.mock.calls.filter(([asked]) => asked === path).map(([, params]) => params)

beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 2, 9) })
  post.mockReset().mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
  isLogin.mockReturnValue(true)
})
afterEach(() => vi.useRealTimers())

async function open() {
  const page = usedInPage(useDailyPractice)
  await flushPromises()
  return { ...page, ...page.used }
}

it('turns the week without leaving the date, until a day is tapped or the page shown again', async () => {
  const { week, highlighted, dayWord, turnWeek, select, tell } = await open()
  expect([week.value[0], highlighted.value, dayWord.value]).toEqual(['2025-02-24', '2025-03-02', '今日'])

  turnWeek(-1)
  turnWeek(-1)
  expect([highlighted.value, dayWord.value]).toEqual(['2025-02-10', '3月2日'])
  expect(sentTo(api.NewExam.DAILYCALENDAR).at(-1)).toMatchObject({ startDate: '2025-02-10', endDate: '2025-02-16' })

  select('2025-02-12')
  tell('show')
  const dates = ['2025-03-02', '2025-02-12', '2025-03-02']
  expect(sentTo(api.NewExam.ISHAVEDAILYPAPER)).toMatchObject(dates.map((date) => ({ date })))
  expect(week.value[0]).toBe('2025-02-24')
})

it("never leaves another day's paper and figures under a day that can't be had", async () => {
  post.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { id: 5, todayClock: true } })
  const { paper, clock, isMissed, select } = await open()
  expect([paper.data.value, clock.value]).toMatchObject([{ id: 5 }, { todayClock: true }])

  post.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  select('2025-02-28')
  await flushPromises()
  expect([paper.state.value, clock.value, isMissed.value]).toEqual(['failed', null, false])
})

it('asks for no check-ins of a guest', async () => {
  isLogin.mockReturnValue(false)
  await open()
  expect(sentTo(api.NewExam.ISHAVEDAILYPAPER)).toHaveLength(1)
  expect([...sentTo(api.NewExam.USERCLOCKLOG), ...sentTo(api.NewExam.DAILYCALENDAR)]).toEqual([])
})

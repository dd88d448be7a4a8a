import { expect, onTestFinished, test, vi } from 'vitest'
import { inject, ref, shallowRef } from 'vue'
import { DAY } from '@/kit/base/clock'
import { usedInPage } from '@/kit/pages/mountPage'
import { pageKey } from '@/kit/pages/page'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { forgetOpened } from './keptAnswers'
import { missingParts } from './missingParts'
import { holdTap, useAnswer, useKeptAnswer, useTodaysAnswer } from './useAnswer'

test.each([
  ['SUCCESS', { noteResponseList: [] }, undefined],
  ['SUCCESS', null, 'empty'],
  ['SUCCESS', [], 'empty'],
  ['fails', null, 'failed'],
])('stops loading once the service has said %s with %j', async (resultCode, model, expected) => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '', model } as never)
  const { state, load, clear } = useAnswer(api.NewCourse.COURSENOTELIST, () => ({ id: 1 }))
  expect(state.value).toBe('loading')
  await load()
  expect(state.value).toBe(expected)
  clear()
  expect(state.value).toBe('loading')
})

test.each([
  ['fails', 1],
  ['E1234', 0],
])('a page lacks a part that was answered with %s: %i', async (resultCode, count) => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '稍后再试', model: null })
  const { used } = usedInPage(() => ({
    page: inject(pageKey)!,
    part: useAnswer(api.NewCourse.COURSENOTELIST, () => ({ id: 1 })),
  }))
  await used.part.load()
  expect(missingParts(used.page)).toHaveLength(count)
})

test.each([
  ['that is open', true, []],
  ['that is opened anew', false, []],
  ['within a record', false, { groups: [] }],
])('an empty list %s may hold something once the learner has bought or practised', async (_which, isOpen, model) => {
  const answer = vi.spyOn(request, 'post')
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: model as never })
  const courses = () => useKeptAnswer(api.NewUser.LIST, () => ({ subjectPath: '' }))
  const former = courses()
  await former.load()
  answer.mockResolvedValue({ resultCode: 'BUSY', resultMsg: '稍后再试', model: null })
  await former.load()
  expect(former.data.value).toEqual(model)

  forgetOpened()
  const { state, load } = isOpen ? former : courses()
  const loading = load()
  expect(state.value).toBe('loading')
  await loading
  expect(state.value).toBe('failed')
})

test.each([
  ['on the same day', 0, 'a', { value: 9 }],
  ['on the next', 1, 'a', null],
  ['for another exam', 0, 'b', null],
])('where the days to an exam fail to come %s, %#', async (_when, days, exam, expected) => {
  const answer = vi.spyOn(request, 'post')
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: { value: 9 } as never })
  let classifyId = 'a'
  const { data, load } = useTodaysAnswer(api.Doc.GET_EXAMINFO, () => ({ classifyId }))
  await load()

  answer.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  vi.setSystemTime(Date.now() + days * DAY)
  onTestFinished(() => void vi.useRealTimers())
  classifyId = exam
  await load()
  expect(data.value).toEqual(expected)
})

test('what names its day is known at the next start, and gone on the next day', async () => {
  const answer = vi.spyOn(request, 'post')
  const rows = [{ id: 1 }]
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: rows as never })
  const ofToday = () => ({ startDate: new Date().toDateString(), classifyId: 'a' })
  const plan = () => useTodaysAnswer(api.Course.TODAY_ZHIBO_PLAN, ofToday, undefined, 'phone')
  await plan().load()

  answer.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  const { data, load } = plan()
  await load()
  expect(data.value).toEqual(rows)
  vi.setSystemTime(Date.now() + DAY)
  onTestFinished(() => void vi.useRealTimers())
  await load()
  expect(data.value).toBeNull()
})

test('what only the last start knew is asked for again once the network is back', async () => {
  const answer = vi.spyOn(request, 'post')
  const products = () => usedInPage(() => useKeptAnswer(api.NewUser.LIST, () => ({ subjectPath: '' }))).used
  const priced = [{ name: '录播课', price: 699 }]
  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: priced as never })
  await products().load()

  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  dispatchEvent(new Event('offline'))
  answer.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
  const { data, load } = products()
  await load()
  expect(data.value).toEqual([{ name: '录播课' }])

  answer.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: priced as never })
  network.mockReturnValue(true)
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(data.value).toEqual(priced))
})

test('holds a tap on old rows until every answer that they come from is fresh', async () => {
  const known = () => {
    const isFresh = ref(false)
    return {
      data: shallowRef({}),
      isFresh,
      failure: shallowRef(),
      load: vi.fn(async () => void (isFresh.value = true)),
    }
  }
  const [own, booked] = [known(), known()]
  own.isFresh.value = true
  const row = document.body.appendChild(document.createElement('button'))
  const open = vi.fn()
  const hold = (tap: Event) => holdTap(tap, own as never, booked as never)
  document.body.addEventListener('click', hold, { capture: true })
  row.addEventListener('click', open)
  row.click()
  expect(open).not.toHaveBeenCalled()
  await expect.poll(() => open).toHaveBeenCalledOnce()
  expect([own.load, booked.load].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
})

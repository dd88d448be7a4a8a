import { beforeEach, expect, it, vi } from 'vitest'
import { userCache } from '@/core/storage/userCache'

const present = vi.spyOn(userCache, 'getUserInfo')
const exam = vi.spyOn(userCache, 'getExamClass')
const shelf = () => localStorage.getItem('value:ANSWERS') ?? ''

/** As after a new start of the app. */
async function start() {
  vi.resetModules()
  vi.doMock('@/core/storage/userCache', () => ({ userCache }))
  const { keptAnswer } = await import('./keptAnswers')
  return (id: number) => keptAnswer<object>('rows.do', { id })
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  present.mockReturnValue({ token: 'a', id: 1 })
})

it('gives an answer back after a restart, without its prices', async () => {
  const answer = await start()
  answer(1).keep({ name: '精研班', realPrice: 5680 })
  vi.runAllTimers()
  expect((await start())(1).read()).toEqual({ name: '精研班' })
})

it('keeps nothing that comes late for another learner, and nobody else’s answers', async () => {
  const answer = await start()
  answer(1).keep({ name: 'first' })
  const late = answer(2)
  present.mockReturnValue({ token: 'b', id: 2 })
  late.keep({ name: 'late' })
  expect(answer(1).read()).toBeNull()
  answer(3).keep({ name: 'own' })
  vi.runAllTimers()
  expect([shelf().includes('own'), /first|late/.test(shelf())]).toEqual([true, false])
})

it('gives each class of an exam its own answer only where the call leaves the class open', async () => {
  const chosen = { classifyId: '1:109:', examClassifyId: '1:109:' }
  const { keptAnswer } = await import('./keptAnswers')
  const ofExam = () => keptAnswer('rows.do', { classifyId: '1:109:' })
  const ofClass = () => keptAnswer('rows.do', { classifyId: '' })
  exam.mockReturnValue({ ...chosen, tclassId: '1:109:1:' } as never)
  ofExam().keep('exam')
  ofClass().keep('first')
  exam.mockReturnValue({ ...chosen, tclassId: '1:109:2:' } as never)
  expect([ofExam().read(), ofClass().read()]).toEqual(['exam', null])
})

it('what a guest saw may stay for who logs in, and nothing else', async () => {
  const answer = await start()
  const learners = answer(1).place
  present.mockReturnValue(null)
  const guests = [answer(1).place, answer(2).place]
  present.mockReturnValue({ token: 'b', id: 2 })
  expect([...guests, learners].map(answer(1).wasGuests)).toEqual([true, false, false])
})

it('gives up the oldest when they grow too many', async () => {
  const answer = await start()
  for (let id = 0; id < 50; id++) answer(id).keep({ text: 'x'.repeat(10_000) })
  vi.runAllTimers()
  expect(shelf().length).toBeLessThan(250_000)
  expect([answer(0).read(), answer(49).read()]).toEqual([null, expect.anything()])
})

it.each(['{', '7', '{"answers":[["a"]]}', '{"build":"older","answers":[["a","{}"]]}'])(
  'begins anew over %s',
  async (stored) => {
    localStorage.setItem('value:ANSWERS', stored)
    expect((await start())(1).read()).toBeNull()
  },
)

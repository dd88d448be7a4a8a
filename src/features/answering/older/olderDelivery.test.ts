import { beforeEach, expect, it, vi } from 'vitest'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { answerDelivery } from '../saving/answerDelivery'
import { olderDelivery } from './olderDelivery'

const post = vi.spyOn(request, 'post')
const answers = (resultCode: string) => ({ resultCode, resultMsg: resultCode, model: { isRight: 'Y' } })
const paths = () => post.mock.calls.map(([path]) => path)

let testLogId = 0
beforeEach(() => {
  post.mockReset().mockResolvedValue(answers('SUCCESS'))
  testLogId++
})

it('sends a failed answer again with the next one, and tells when it was taken', async () => {
  const taken: unknown[] = []
  const delivery = olderDelivery(testLogId, ({ stId }) => taken.push(stId))
  post.mockResolvedValueOnce(answers('fails'))
  await delivery.submit({ stId: 1, answer: '[["A"]]' })
  await delivery.submit({ stId: 2, answer: '[["B"]]' })
  expect(taken).toEqual([1, 2])
  expect(await delivery.restore()).toEqual([])
})

it('an answer that the service refuses keeps no paper back, and no longer waits once the paper is in', async () => {
  const delivery = olderDelivery(testLogId)
  delivery.keep({ stId: 1, answer: '<p>草稿</p>', written: { subjectiveAnswerImg: '' } })
  post.mockResolvedValueOnce(answers('E1234'))
  await delivery.handIn('N')
  expect(paths()).toEqual([api.Exam.SUBMIT_ZHUGUAN, api.Exam.ZUOTI_SUBMIT_EXAM])
  expect(await delivery.restore()).toEqual([])
})

const left = {
  older: () => olderDelivery(testLogId).keep({ stId: 1, answer: '[["A"]]' }),
  newer: () => answerDelivery(testLogId).keep({ paperLogId: testLogId, stId: 1, answer: 'A' }),
}

it.each([
  ['older', answerDelivery, api.Exam.SUBMIT_KEGUAN, api.NewExam.SUBMITEXAM],
  ['newer', olderDelivery, api.NewExam.BATCHSUBMIT, api.Exam.ZUOTI_SUBMIT_EXAM],
] as const)('the other page hands in only after what the %s one left', async (page, deliveryOf, save, handIn) => {
  left[page]()
  post.mockResolvedValueOnce(answers('fails'))
  expect((await deliveryOf(testLogId).handIn('N')).resultCode).toBe('fails')
  await deliveryOf(testLogId).handIn('N')
  expect(paths()).toEqual([save, save, handIn])
})

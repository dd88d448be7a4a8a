/*
 * Runs the delivery and its queue against a service that replies only when a test says so. Posts
 * are collected in `calls`; a test waits for one with `arrived`, answers it, and then looks at
 * what is still waiting in the queue or in the storage. This makes it possible to hold one send
 * back while later answers are given.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { writeFile } from '@/kit/data/files'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { api } from '@/config/api'
import { whenSaved } from '@/core/loading/withLoading'
import type { Envelope } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { answerDelivery } from './answerDelivery'
import { AnswerQueue } from './answerQueue'
import { attemptsWaiting } from './answerShelf'

/** Calls on their way, for the test to answer in any order. */
const calls: { path: string; sent: Record<string, unknown>; answer: (resultCode: string, model?: unknown) => void }[] =
  []

vi.spyOn(request, 'post').mockImplementation(
  (path: string, sent = {}) =>
    new Promise<Envelope>((resolve) => {
      const answer = (resultCode: string, model: unknown = null) =>
        resolve({ resultCode, resultMsg: '', model, extraDataMap: {} })
      calls.push({ path, sent, answer })
    }) as never,
)

let paperLogId = 0
const answerTo = (stId: number, answer: string) => ({ paperLogId, stId, answer })
/**
 * Takes the call out of the list as it finds it. A second wait for the same path therefore gets
 * the next call, and an empty list means that nothing else was sent.
 */
const arrived = (path: string) =>
  vi.waitUntil(() => calls.find((call) => call.path === path && calls.splice(calls.indexOf(call), 1)))

beforeEach(() => {
  calls.length = 0
  // Queues live on per attempt in `queueOf`, and answers in the storage, so each test needs an
  // attempt of its own.
  paperLogId++
})

it('sends an answer that failed with the next one, and the paper takes along what still waits', async () => {
  const delivery = answerDelivery(paperLogId)
  const first = delivery.submit(answerTo(1, 'A'))
  ;(await arrived(api.NewExam.SUBMITASW)).answer('fails')
  await first

  const second = delivery.submit(answerTo(2, 'B'))
  // The new answer is left out of the batch, as it travels by its own call.
  const batch = await arrived(api.NewExam.BATCHSUBMIT)
  expect(JSON.parse(String(batch.sent['json']))).toMatchObject([answerTo(1, 'A')])
  // The model lists the questions that were taken, here question 1, which then leaves the queue.
  batch.answer('SUCCESS', '1')
  ;(await arrived(api.NewExam.SUBMITASW)).answer('fails')
  await second
  expect(getStorageSync(`answers:${paperLogId}`)).toMatchObject([answerTo(2, 'B')])

  const paper = delivery.handIn('N')
  const handedIn = await arrived(api.NewExam.SUBMITEXAM)
  expect(JSON.parse(String(handedIn.sent['json']))).toMatchObject([answerTo(2, 'B')])
  handedIn.answer('SUCCESS')
  await paper
  expect(delivery.waiting()).toEqual([])
})

it('never lets an older answer arrive after a newer one', async () => {
  const delivery = answerDelivery(paperLogId)
  const older = delivery.submit(answerTo(1, 'A'))
  const slow = await arrived(api.NewExam.SUBMITASW)
  const skipped = delivery.submit(answerTo(1, 'B'))
  const newest = delivery.submit(answerTo(1, 'C'))
  // Gives the two later sends the chance to go out too early. They must hold until the first one
  // is over.
  await new Promise((resolve) => setTimeout(resolve))
  expect(calls).toEqual([])

  slow.answer('fails')
  const last = await arrived(api.NewExam.SUBMITASW)
  expect(last.sent['answer']).toBe('C')
  last.answer('SUCCESS')
  // A and B had been replaced by C when their turn was over, so they give null; B was never
  // posted.
  expect(await Promise.all([older, skipped, newest])).toEqual([
    null,
    null,
    expect.objectContaining({ resultCode: 'SUCCESS' }),
  ])
  expect(delivery.waiting()).toEqual([])
})

it('lets a list that shows meanwhile know when an answer on its way has arrived', async () => {
  const answered = answerDelivery(paperLogId).submit(answerTo(1, 'A'))
  const renew = vi.fn()
  // `submit` gets as far as `saving` before it first waits, so there is already a send to wait for
  // here.
  void whenSaved()?.then(renew)
  const call = await arrived(api.NewExam.SUBMITASW)
  expect(renew).not.toHaveBeenCalled()
  call.answer('SUCCESS')
  await answered
  await vi.waitFor(() => expect(renew).toHaveBeenCalled())
})

it('leaves to another browser tab what waits there, and yet the paper takes it along', async () => {
  const [here, there] = [new AnswerQueue(paperLogId), new AnswerQueue(paperLogId)]
  here.put(answerTo(1, 'A'))
  // `there` was created before the other answer was put, and doesn't know of it. Writing its own
  // empty list must still leave question 1 in the storage.
  there.remove([there.put(answerTo(2, 'B'))])
  expect(new AnswerQueue(paperLogId).answers).toMatchObject([answerTo(1, 'A')])

  expect(await there.settled()).toMatchObject([answerTo(1, 'A')])
  here.put(answerTo(1, 'C'))
  there.put(answerTo(2, 'D'))
  // C has a higher number than the A that `there` took over before, so it replaces it.
  expect(await there.settled()).toMatchObject([answerTo(1, 'C'), answerTo(2, 'D')])
  there.clear()
  expect(new AnswerQueue(paperLogId).answers).toEqual([])
})

it('knows of answers that wait in the storage or, since that was full, in a file', async () => {
  // The attempt is read from the name alone, with or without `older-`; a file's name loses its
  // `.json`.
  setStorageSync('answers:older-901', [{ stId: 1, answer: 'A' }])
  await writeFile('_doc/answers/902.json', new Blob(['[]']))
  expect(await attemptsWaiting()).toEqual(expect.arrayContaining(['901', '902']))
})

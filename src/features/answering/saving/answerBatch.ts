import { api } from '@/config/api'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import type { AnswerSubmission } from '../calls'
import type { AnswerQueue } from './answerQueue'

/** Sends waiting answers to the newer services in one call. Gives the reason if they can't be reached. */
export async function sendBatch(queue: AnswerQueue<AnswerSubmission>, answers: AnswerSubmission[]) {
  if (!answers.length) return undefined
  const envelope = await queue.send(answers, (newest) =>
    request.post(api.NewExam.BATCHSUBMIT, { json: JSON.stringify(newest) }),
  )
  if (envelope?.resultCode === 'SUCCESS') {
    const taken = String(envelope.model).split(',')
    queue.remove(answers.filter(({ stId }) => taken.includes(String(stId))))
  }
  return envelope && isLost(envelope.resultCode) ? envelope : undefined
}

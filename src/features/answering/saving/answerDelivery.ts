import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import type { AnswerSubmission } from '../calls'
import { olderAnswers } from '../older/olderDelivery'
import { sendBatch } from './answerBatch'
import { notKept, queueOf } from './answerQueue'

const toJson = (answers: AnswerSubmission[]) => (answers.length ? { json: JSON.stringify(answers) } : {})

/** Brings the answers of an attempt to the newer services. None is given up before the service has taken it. */
export function answerDelivery(paperLogId: Id) {
  const queue = queueOf<AnswerSubmission>(paperLogId)
  const older = olderAnswers(paperLogId)

  /** Sends again what the service hasn't taken so far. */
  async function resend(except?: AnswerSubmission) {
    await sendBatch(
      queue,
      queue.stranded.filter((answer) => answer !== except),
    )
  }

  return {
    resend,

    /** For a paper or a report that is being opened: finds all that waits on the phone, and sends it. */
    async restore() {
      await Promise.all([queue.restore(), older.queue.restore()])
      await Promise.all([resend(), older.flush()])
      await Promise.all([queue.isKept(), older.queue.isKept()])
    },

    /** Numbers the coming answers on from the sheet's `sequence`. */
    countFrom: (sequence?: number) => queue.countFrom(sequence),

    /** Keeps an answer for the next send, such as a text that is still being written. */
    keep: (answer: AnswerSubmission) => void queue.put(answer),

    /** What the service hasn't taken so far. */
    waiting: () => queue.answers,

    /** Sends an answer, after those that wait. Gives null when a newer one to the same question has replaced it. */
    async submit(given: AnswerSubmission) {
      const answer = queue.put(given)
      void resend(answer)
      const envelope = await queue.send([answer], () => request.post(api.NewExam.SUBMITASW, answer))
      if (envelope?.resultCode === 'SUCCESS') queue.remove([answer])
      else if (envelope) {
        if (!(await queue.isKept())) layer.info(notKept)
        return queue.explain(envelope)
      }
      return envelope
    },

    /** Which questions are still open? The waiting answers travel with the question. */
    async check() {
      await older.flush()
      const answers = await queue.settled()
      const envelope = await request.post(api.NewExam.HAVATIMU, { paperLogId, ...toJson(answers) })
      if (envelope.resultCode === 'SUCCESS') queue.remove(answers)
      return envelope
    },

    /** Hands the paper in, together with the waiting answers. Those that the older page left go ahead of it. */
    async handIn(auto: 'Y' | 'N' | 'U'): Promise<Envelope> {
      const failure = await older.flush()
      if (failure) return failure
      const answers = await queue.settled()
      const envelope = await request.post(api.NewExam.SUBMITEXAM, { paperLogId, auto, ...toJson(answers) })
      if (envelope.resultCode === 'SUCCESS') {
        queue.remove(answers)
        older.queue.clear()
      }
      return envelope
    },
  }
}

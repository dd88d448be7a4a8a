import { steadyNow } from '@/kit/base/clock'
import { saving } from '@/core/loading/withLoading'
import type { Envelope, Id } from '@/core/requests/calls'
import { answerShelf, type Answer } from './answerShelf'

/**
 * The answers of one attempt that the service hasn't taken yet. They are kept on the phone, so that neither a lost
 * network nor a closed app loses one. A newer answer to a question takes the older one's place.
 */
export class AnswerQueue<Kind extends Answer> {
  readonly #shelf: ReturnType<typeof answerShelf<Kind>>
  readonly #waiting = new Map<number, Kind>()
  /** The newest answer to each question that this queue has known. Another browser tab may store a newer one. */
  readonly #known = new Map<number, number>()
  /** The last send of each question, until it is over. */
  readonly #underWay = new Map<number, Promise<unknown>>()
  /** The last number given to an answer, and when. */
  #last = { sequence: 0, at: steadyNow() }
  #isKept = Promise.resolve(true)

  constructor(attempt: Id) {
    this.#shelf = answerShelf(attempt)
    this.#adopt(this.#shelf.stored())
  }

  /** Fetches what a full storage had no room for, and what another browser tab has left. */
  async restore() {
    this.#adopt([...this.#shelf.stored(), ...(await this.#shelf.filed())])
  }

  /** Later answers get higher numbers than this. A page calls it with what the sheet says, before the first answer. */
  countFrom(sequence = steadyNow()) {
    if (sequence > this.#last.sequence) this.#last = { sequence, at: steadyNow() }
  }

  /** False while the phone has no room for the waiting answers. */
  isKept = () => this.#isKept

  /** A reply that took no answer, in other words when the phone has no room to keep it. */
  async explain<Reply extends Envelope>(reply: Reply): Promise<Reply> {
    return (await this.#isKept) ? reply : { ...reply, resultMsg: notKept }
  }

  get answers(): Kind[] {
    return [...this.#waiting.values()]
  }

  /** Those that nobody is sending. */
  get stranded(): Kind[] {
    return this.answers.filter(({ stId }) => !this.#underWay.has(Number(stId)))
  }

  /** Gives the answer as it waits, with its number. */
  put(given: Kind): Kind {
    // Numbers grow with the time that has passed, so that they also order the answers from two phones.
    this.countFrom(this.#last.sequence + Math.max(1, steadyNow() - this.#last.at))
    const answer = { ...given, sequence: this.#last.sequence }
    this.#adopt([answer])
    this.#keep()
    return answer
  }

  isNewest = (answer: Kind) => this.#waiting.get(Number(answer.stId)) === answer

  /** The service has these; a newer answer to the same question stays. */
  remove(answers: Kind[]) {
    for (const answer of answers.filter(this.isNewest)) this.#waiting.delete(Number(answer.stId))
    this.#keep()
  }

  /** For a paper that is in: what the service has refused it will never take. */
  clear = () => this.remove(this.answers)

  /**
   * Sends answers when earlier sends of the same questions are over, so that an older answer never arrives last. Gives
   * null when newer ones have taken their place meanwhile, before the send or after it.
   */
  async send<Result>(answers: Kind[], post: (newest: Kind[]) => Promise<Result>): Promise<Result | null> {
    const stIds = answers.map(({ stId }) => Number(stId))
    const earlier = Promise.all(stIds.flatMap((stId) => this.#underWay.get(stId) ?? []))
    const sending = saving(
      earlier.then(() => {
        const newest = answers.filter(this.isNewest)
        return newest.length ? post(newest) : null
      }),
    )
    for (const stId of stIds) this.#underWay.set(stId, sending)
    const result = await sending
    for (const stId of stIds) if (this.#underWay.get(stId) === sending) this.#underWay.delete(stId)
    return answers.some(this.isNewest) ? result : null
  }

  /** All that wait once the sends under way are over, also in other browser tabs, for a call that takes them along. */
  async settled(): Promise<Kind[]> {
    await Promise.all(this.#underWay.values())
    this.#adopt(this.#shelf.stored())
    return this.answers
  }

  #isNew = ({ stId, sequence = 0 }: Kind) => sequence > (this.#known.get(Number(stId)) ?? -1)

  #adopt(answers: Kind[]) {
    for (const answer of answers) {
      const { stId, sequence = 0 } = answer
      if (!this.#isNew(answer)) continue
      this.#known.set(Number(stId), sequence)
      this.#waiting.set(Number(stId), answer)
      this.countFrom(sequence)
    }
  }

  #keep() {
    this.#isKept = this.#shelf.keep([...this.answers, ...this.#shelf.stored().filter(this.#isNew)])
  }
}

const queues = new Map<string, unknown>()

/** A page that is opened again finds the queue that its forerunner is still sending from. */
export function queueOf<Kind extends Answer>(attempt: Id) {
  const key = String(attempt)
  if (!queues.has(key)) queues.set(key, new AnswerQueue<Kind>(key))
  return queues.get(key) as AnswerQueue<Kind>
}

/** What the learner is told while `isKept` is false. */
export const notKept = '手机存储空间不足，答案尚未保存，请勿退出'

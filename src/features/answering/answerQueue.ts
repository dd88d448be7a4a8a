import { getStorageSync, removeStorageSync, setStorageSync } from '@/kit/data/storage'
import type { Id } from '@/core/requests/calls'

interface Answer {
  stId: Id
}

/**
 * The answers of one attempt that the service hasn't taken yet. They are kept on the phone, so that neither a lost
 * network nor a closed app loses one. A newer answer to a question takes the older one's place.
 */
export class AnswerQueue<Kind extends Answer> {
  readonly #key: string
  readonly #waiting: Map<number, Kind>
  /** Questions that this queue looks after. The same paper in another browser tab may look after others. */
  readonly #own: Set<number>
  /** The last send of each question, until it is over. */
  readonly #underWay = new Map<number, Promise<unknown>>()

  constructor(attempt: Id) {
    this.#key = `answers:${attempt}`
    this.#waiting = new Map(this.#kept().map((answer) => [Number(answer.stId), answer]))
    this.#own = new Set(this.#waiting.keys())
  }

  get answers(): Kind[] {
    return [...this.#waiting.values()]
  }

  /** Those that nobody is sending. */
  get stranded(): Kind[] {
    return this.answers.filter(({ stId }) => !this.#underWay.has(Number(stId)))
  }

  put(answer: Kind) {
    this.#own.add(Number(answer.stId))
    this.#waiting.set(Number(answer.stId), answer)
    this.#keep()
  }

  isNewest = (answer: Kind) => this.#waiting.get(Number(answer.stId)) === answer

  /** The service has these; a newer answer to the same question stays. */
  remove(answers: Kind[]) {
    for (const answer of answers.filter(this.isNewest)) this.#waiting.delete(Number(answer.stId))
    this.#keep()
  }

  /**
   * Sends answers when earlier sends of the same questions are over, so that an older answer never arrives last. Gives
   * null when newer ones have taken their place meanwhile, before the send or after it.
   */
  async send<Result>(answers: Kind[], post: (newest: Kind[]) => Promise<Result>): Promise<Result | null> {
    const stIds = answers.map(({ stId }) => Number(stId))
    const sending = Promise.all(stIds.flatMap((stId) => this.#underWay.get(stId) ?? [])).then(() => {
      const newest = answers.filter(this.isNewest)
      return newest.length ? post(newest) : null
    })
    for (const stId of stIds) this.#underWay.set(stId, sending)
    const result = await sending
    for (const stId of stIds) if (this.#underWay.get(stId) === sending) this.#underWay.delete(stId)
    return answers.some(this.isNewest) ? result : null
  }

  #kept = () => (getStorageSync(this.#key) || []) as Kind[]

  #keep() {
    const ofOthers = this.#kept().filter(({ stId }) => !this.#own.has(Number(stId)))
    const answers = [...ofOthers, ...this.answers]
    if (answers.length) setStorageSync(this.#key, answers)
    else removeStorageSync(this.#key)
  }
}

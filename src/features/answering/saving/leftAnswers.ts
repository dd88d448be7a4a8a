import { getCurrentPages } from '@/kit/pages/stack'
import { userCache } from '@/core/storage/userCache'
import { answerDelivery } from './answerDelivery'
import { attemptsWaiting } from './answerShelf'

/** A paper that is open sends its own, and shows what the service says to them. */
const isOpen = (attempt: string) =>
  getCurrentPages().some(({ query }) => [query['paperLogId'], query['testLogId']].includes(attempt))

let sending: Promise<boolean> | undefined

async function sendAll() {
  const waiting = userCache.isLoginSync() ? (await attemptsWaiting()).filter((attempt) => !isOpen(attempt)) : []
  await Promise.all(waiting.map((attempt) => answerDelivery(attempt).restore()))
  const still = await attemptsWaiting()
  return waiting.some((attempt) => !still.includes(attempt))
}

/**
 * Sends what waits on the phone for any attempt. One that has ended meanwhile may never be opened again, and every
 * figure would be counted without it. `reload` runs when the service has taken some.
 */
export async function sendLeftAnswers(reload?: () => unknown) {
  if (await (sending ??= sendAll().finally(() => (sending = undefined)))) await reload?.()
}

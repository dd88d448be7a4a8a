import { userCache } from '@/core/storage/userCache'
import { answerDelivery } from './answerDelivery'
import { attemptsWaiting } from './answerShelf'

/**
 * Sends what waits on the phone for any attempt. One that has ended meanwhile may never be opened again, and every
 * figure would be counted without it. `reload` runs when the service has taken some.
 */
export async function sendLeftAnswers(reload: () => Promise<void>) {
  const waiting = userCache.isLoginSync() ? await attemptsWaiting() : []
  await Promise.all(waiting.map((attempt) => answerDelivery(attempt).restore()))
  if ((await attemptsWaiting()).length < waiting.length) await reload()
}

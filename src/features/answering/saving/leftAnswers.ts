import { userCache } from '@/core/storage/userCache'
import { answerDelivery } from './answerDelivery'
import { attemptsWaiting } from './answerShelf'

/**
 * Sends what waits on the phone for any attempt. One that has ended meanwhile may never be opened again, and every
 * figure would be counted without it. Tells whether the service has taken some.
 */
export async function sendLeftAnswers(): Promise<boolean> {
  const waiting = userCache.isLoginSync() ? attemptsWaiting() : []
  await Promise.all(waiting.map((attempt) => answerDelivery(attempt).restore()))
  return attemptsWaiting().length < waiting.length
}

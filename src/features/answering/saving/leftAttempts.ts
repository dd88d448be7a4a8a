import { sleep } from '@/kit/base/clock'
import { api } from '@/config/api'
import type { Envelope, Id } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { answerDelivery } from './answerDelivery'
import { ownLogin } from './ownLogin'

const RETRY_MS = 5000

/** Attempts that were left, while the service is still to hear of it. */
const left = new Set<string>()

/** Pauses an attempt that is left, in a tunnel as soon as the service can be reached: until then an exam's time runs. */
export async function pauseLeft(attempt: Id, pause: () => Promise<Envelope>) {
  const isOwnLogin = ownLogin()
  const name = String(attempt)
  left.add(name)
  while (left.has(name) && isOwnLogin()) {
    const { resultCode } = await pause()
    if (isLost(resultCode)) await sleep(RETRY_MS)
    else left.delete(name)
  }
}

/** The same at the newer services, and then brings them the answers that still wait. A contest can't be paused. */
export async function pausePaper(paperLogId: Id) {
  await pauseLeft(paperLogId, () => request.post(api.NewExam.STOPDO, { paperLogId }))
  await answerDelivery(paperLogId).resend()
}

/** For who comes back to it: a late pause would stop its time. */
export const takeUp = (attempt: Id) => void left.delete(String(attempt))

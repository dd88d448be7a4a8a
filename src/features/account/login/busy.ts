import { expectSuccess } from '@/core/loading/withLoading'
import type { Envelope } from '@/core/requests/calls'

let isFree = true

export const isLoginFree = () => isFree

export const freeLogin = () => void (isFree = true)

/** One request at a time: a call made while another is on its way is dropped and gives null. */
export async function guarded<Result>(work: () => Promise<Result>): Promise<Result | null> {
  if (!isFree) return null
  isFree = false
  try {
    return await work()
  } finally {
    isFree = true
  }
}

/** Sends the request of a page and shows a refusal. Gives null when it didn't succeed. */
export const ask = <Answer extends Envelope>(send: () => Promise<Answer>) => guarded(() => expectSuccess('', send()))

import { withLoading } from '@/core/loading/withLoading'
import { layer, tellResult } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'

/** Waits for a change and tells how it went, in the service's words where none are given. */
export async function told(call: Promise<Envelope>, words: { done?: string; failed?: string } = {}) {
  const answer = await withLoading('', call)
  const isDone = answer.resultCode === 'SUCCESS'
  const said = isDone ? words.done : words.failed
  if (said) layer.info(said)
  else tellResult(answer)
  return isDone
}

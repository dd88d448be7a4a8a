import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'

/** Waits for a change and tells how it went, in the service's words where none are given. */
export async function told(call: Promise<Envelope>, words: { done?: string; failed?: string } = {}) {
  const answer = await withLoading('', call)
  const isDone = answer.resultCode === 'SUCCESS'
  layer.info((isDone ? words.done : words.failed) ?? answer.resultMsg)
  return isDone
}

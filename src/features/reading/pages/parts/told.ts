import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'

/** Waits for a change and tells how it went, in the service's words where none are given. */
export async function told(call: Promise<Envelope>, words: { done?: string; failed?: string } = {}) {
  const { resultCode, resultMsg } = await withLoading('', call)
  const isDone = resultCode === 'SUCCESS'
  layer.info((isDone ? words.done : words.failed) ?? resultMsg)
  return isDone
}

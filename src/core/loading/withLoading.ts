import { showLoading } from '@/kit/ui/dialogs'
import { layer } from '@/core/messages/layer'
import { markPage } from '@/core/navigation/markPage'
import type { Envelope } from '@/core/requests/calls'

const saves = new Set<Promise<unknown>>()

/** For what the learner has changed: a list to which they return before the answer must load once more after it. */
export function saving<Result>(work: Promise<Result>) {
  saves.add(work)
  return work.finally(() => saves.delete(work))
}

/** Undefined when nothing is on its way. */
export const whenSaved = () => (saves.size ? Promise.allSettled(saves) : undefined)

/** Shows the loading sign until the work is over. Its mask takes every tap, so that nothing is begun twice. */
export async function withLoading<Result>(title: string, work: Promise<Result>, { mask = true } = {}): Promise<Result> {
  const hide = showLoading({ title, mask })
  try {
    return await saving(work)
  } finally {
    hide()
  }
}

/** Waits for a call that must succeed. A refusal is shown to the learner and gives null. */
export async function expectSuccess<Answer extends Envelope>(
  title: string,
  call: Promise<Answer>,
): Promise<Answer | null> {
  const answer = await withLoading(title, call)
  if (answer.resultCode === 'SUCCESS') return answer
  layer.info(answer.resultMsg)
  return null
}

/** The same for what leads on to another page: gives null, too, to a learner who has gone elsewhere meanwhile. */
export async function expectHere<Answer extends Envelope>(title: string, call: Promise<Answer>) {
  const isStillHere = markPage()
  const answer = await expectSuccess(title, call)
  return isStillHere() ? answer : null
}

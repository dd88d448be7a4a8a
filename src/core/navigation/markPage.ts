import { getCurrentPages } from '@/kit/pages/stack'

/** Gives a question to ask after a wait: is the learner still on the page of now? */
export function markPage() {
  const page = getCurrentPages().at(-1)
  return () => page === getCurrentPages().at(-1)
}

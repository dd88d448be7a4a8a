import { computed, ref, watch, type Ref } from 'vue'
import type { AnswerState } from '@/core/loading/useAnswer'

interface Answer {
  data: Ref<unknown>
  state: Ref<AnswerState>
}

/** For the `StateView` of a part: where a call failed, figures would stand there as zeros. */
export const lost = (...answers: Answer[]) =>
  answers.some(({ state }) => state.value === 'failed') ? 'failed' : undefined

/**
 * A page of several answers first shows once each has come or failed: figures that are still on their way would stand
 * there as zeros. Without the `lead`, the others show what they have.
 */
export function coverOf(lead: Answer, others: Answer[]) {
  const isAwaited = ref(true)
  const isComing = () => [lead, ...others].some(({ state }) => state.value === 'loading')
  watch(isComing, (isStill) => (isAwaited.value &&= isStill), { flush: 'sync' })

  return computed(() => {
    if (isAwaited.value) return 'loading'
    if (lead.data.value) return undefined
    return lead.state.value === 'failed' && others.some(({ data }) => data.value) ? undefined : lead.state.value
  })
}

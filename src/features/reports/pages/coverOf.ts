import { computed, type Ref } from 'vue'
import type { AnswerState } from '@/core/loading/useAnswer'

interface Answer {
  data: Ref<unknown>
  state: Ref<AnswerState>
}

/** A page of several answers shows once the `lead` is there. Without it, the others still show what they have. */
export const coverOf = (lead: Answer, others: Answer[]) =>
  computed(() => {
    if (lead.data.value) return undefined
    return lead.state.value === 'failed' && others.some(({ data }) => data.value) ? undefined : lead.state.value
  })

import { computed, type Ref } from 'vue'
import type { AnswerState } from './useAnswer'

interface Answer {
  state: Ref<AnswerState>
}

/** For the `StateView` of a part: where a call failed, figures would stand there as zeros. */
export const lost = (...answers: Answer[]) =>
  answers.some(({ state }) => state.value === 'failed') ? 'failed' : undefined

/** A page of several answers shows once the leading one has come, though it were empty. The others fill their parts. */
export const coverOf = ({ state }: Answer) => computed(() => (state.value === 'empty' ? undefined : state.value))

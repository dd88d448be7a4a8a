import { ref, type Ref } from 'vue'
import { steadyNow } from '@/kit/base/clock'
import { step } from '../sheet/walk'
import type { Paper } from './usePaper'

export type Direction = 1 | -1

interface WalkOptions {
  onLeave: () => void
  clockSeconds: () => Ref<number>
}

/** Moves between the questions. */
export function useWalk({ questions, index, current, isExam, reading }: Paper, { onLeave, clockSeconds }: WalkOptions) {
  /** When the learner came to the question, and what the attempt's clock said then. */
  let arrival = { at: 0, clock: 0 }
  /** To which side the questions slide; 0 when the next one simply stands there. */
  const slide = ref<Direction | 0>(0)
  /** Counts the moves, for the screen to follow. */
  const moves = ref(0)

  function markVisited() {
    if (reading.value.testModel === 'Learn' && current.value) current.value.testModel = 'Learn'
  }

  function arrive() {
    arrival = { at: steadyNow(), clock: clockSeconds().value }
    markVisited()
  }

  function moveTo(target: number, direction: Direction | 0 = 0) {
    onLeave()
    if (target === index.value) return markVisited()
    slide.value = direction
    index.value = target
    moves.value++
    arrive()
  }

  const targetOf = (direction: Direction) => step(questions.value, index.value, direction, isExam.value)

  return {
    arrive,
    arrivedAt: () => arrival.at,
    /** How long the learner has been at the question: by the attempt's clock, so never longer than at the paper. */
    secondsThere: () => Math.abs(clockSeconds().value - arrival.clock),
    slide,
    moves,
    moveTo,
    neighbour: (direction: Direction) => questions.value[targetOf(direction)],
    goQuestion: (direction: Direction) => moveTo(targetOf(direction), direction),
  }
}

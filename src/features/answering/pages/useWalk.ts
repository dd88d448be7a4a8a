import { ref } from 'vue'
import { steadyNow } from '@/kit/base/clock'
import { step } from '../sheet/walk'
import type { Paper } from './usePaper'

export type Direction = 1 | -1

interface WalkOptions {
  onLeave: () => void
  /** Milliseconds that the attempt's clock has counted. */
  counted: () => number
}

/** Moves between the questions. */
export function useWalk({ questions, index, current, isExam, reading }: Paper, { onLeave, counted }: WalkOptions) {
  /** When the learner came to the question. */
  const arrivedAt = ref(steadyNow())
  let countedBefore = 0
  /** To which side the questions slide; 0 when the next one simply stands there. */
  const slide = ref<Direction | 0>(0)
  /** Counts the moves, for the screen to follow. */
  const moves = ref(0)

  function markVisited() {
    if (reading.value.testModel === 'Learn' && current.value) current.value.testModel = 'Learn'
  }

  function moveTo(target: number, direction: Direction | 0 = 0) {
    onLeave()
    if (target === index.value) return markVisited()
    slide.value = direction
    index.value = target
    arrivedAt.value = steadyNow()
    countedBefore = counted()
    moves.value++
    markVisited()
  }

  const targetOf = (direction: Direction) => step(questions.value, index.value, direction, isExam.value)

  return {
    arrivedAt,
    /** How long the learner has been at the question: neither a pause nor a night counts. */
    secondsThere: () => Math.floor((counted() - countedBefore) / 1000),
    slide,
    moves,
    markVisited,
    moveTo,
    neighbour: (direction: Direction) => questions.value[targetOf(direction)],
    goQuestion: (direction: Direction) => moveTo(targetOf(direction), direction),
  }
}

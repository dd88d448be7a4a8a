import { refuse } from '../../protocol/answers'
import type { Learner } from '../people/people'
import { records, type World } from '../world'
import { doneBy, type Done } from './figures'
import { isAskedIn } from './papers/bank'

/** From this moment on, so many right answers take a question out of the book. */
export const thresholds = records<{ id: number; learnerId: number; num: number; time: number }>('errorThresholds')

/** A question that the learner took out by hand. Only a new error brings it back. */
const errorRemovals = records<{ id: number; learnerId: number; stId: number; time: number }>('errorRemovals')

export const thresholdOf = (world: World, learner: Learner | null, at = Infinity) =>
  thresholds(world, learner).findLast(({ time }) => time <= at)?.num ?? 2

export function setThreshold(world: World, { id: learnerId }: Learner, num: number) {
  if (![1, 2, 3, 4, 5].includes(num)) throw refuse('OUT_OF_RANGE', '请设置1-5次')
  thresholds(world).add({ learnerId, num, time: world.ms })
}

/** The latest wrong answer to a question. */
export interface ErrorEntry extends Done {
  /** How often the question was answered, and how often wrongly. */
  num: number
  errorNum: number
}

/** Questions answered wrongly in papers that were handed in, latest error first. */
export function errorBookOf(world: World, learner: Learner | null): ErrorEntry[] {
  const done = doneBy(world, learner)
  const judged = done
    .filter(({ log, right }) => log.workState === 'End' && right)
    .sort((one, other) => one.log.endedAt - other.log.endedAt)
  const removedAt = new Map(errorRemovals(world, learner).map(({ stId, time }) => [stId, time]))

  function entryOf(answers: Done[]): ErrorEntry[] {
    const error = answers.findLast(({ right }) => right === 'N')
    if (!error || error.log.endedAt <= (removedAt.get(error.shiti.id) ?? 0)) return []
    const since = answers.slice(answers.indexOf(error) + 1)
    const isLearnt = since.some(({ log }, at) => at + 1 >= thresholdOf(world, learner, log.endedAt))
    const errorNum = answers.filter(({ right }) => right === 'N').length
    const num = done.filter(({ shiti }) => shiti === error.shiti).length
    return isLearnt ? [] : [{ ...error, num, errorNum }]
  }

  return [...new Set(judged.map(({ shiti }) => shiti))]
    .flatMap((shiti) => entryOf(judged.filter((done) => done.shiti === shiti)))
    .sort((one, other) => other.time - one.time)
}

/** Those of one exam or class. */
export const errorsOf = (world: World, learner: Learner | null, path: string) =>
  errorBookOf(world, learner).filter(({ shiti }) => isAskedIn(shiti, path))

export function takeOut(world: World, { id: learnerId }: Learner, entries: ErrorEntry[]) {
  for (const { shiti } of entries) errorRemovals(world).add({ learnerId, stId: shiti.id, time: world.ms })
}

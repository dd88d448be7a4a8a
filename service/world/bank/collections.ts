import { refuse } from '../../protocol/answers'
import { bankingExam, mainExam } from '../exams/examRecords'
import { cast, type Learner } from '../people/people'
import { random } from '../random'
import { records, type World } from '../world'
import { isKeepable } from './access'
import { areasOf, isAskedIn, shitiOf, shitisIn } from './papers/bank'

interface Collected {
  id: number
  learnerId: number
  stId: number
  time: string
}

/** The enrolled learner keeps the questions that a film explains, and a few others. */
export const collections = records<Collected>('collections', (world) => {
  const all = areasOf(mainExam.path).flatMap(shitisIn)
  const others = all.filter(({ videoId }) => !videoId)
  const keptBy = (learnerId: number, shitis: { id: number }[]) =>
    shitis.map(({ id: stId }, at) => ({ learnerId, stId, time: world.day(at - 14, '20:30') }))
  return [
    ...keptBy(cast.enrolled.id, [...random('collections').draw(others, 10), ...all.filter(({ videoId }) => videoId)]),
    ...keptBy(cast.banker.id, random('collections').draw(areasOf(bankingExam.path).flatMap(shitisIn), 6)),
  ].map((kept, at) => ({ id: at + 1, ...kept }))
})

/** What a learner keeps of one exam or class. */
export const collectedBy = (world: World, learner: Learner | null, path: string) =>
  collections(world, learner).flatMap(({ id, stId, time }) => {
    const shiti = shitiOf(stId)
    return shiti && isAskedIn(shiti, path) ? { id, shiti, time } : []
  })

export function clearCollection(world: World, learner: Learner, path: string) {
  const ids = collectedBy(world, learner, path).map(({ id }) => id)
  collections(world).remove(({ id }) => ids.includes(id))
}

/** What is kept can be practised later, so it must have been open to the learner, if only in an exam. */
export function collect(world: World, learner: Learner, stId: number) {
  const shiti = shitiOf(stId)
  if (!shiti || !isKeepable(world, learner, shiti)) throw refuse('NO_AUTH', '开通题库后可收藏该题')
  const isKnown = collections(world, learner).some((each) => each.stId === stId)
  if (!isKnown) collections(world).add({ learnerId: learner.id, stId, time: world.now })
}

export const uncollect = (world: World, learner: Learner, stId: number) =>
  collections(world).remove((each) => each.learnerId === learner.id && each.stId === stId)

import { audiences } from '@/config/kinds'
import { levelOf, ownsPapers, ownsProduct } from '../courses/rights'
import { hasReceivedPaper } from '../materials/receipts'
import type { Learner } from '../people/people'
import { paperProductOf } from '../shop/products'
import type { World } from '../world'
import { isRunningExam, shitisOf } from './attempts/attempt'
import { deletedLogs, paperLogs } from './attempts/paperLogs'
import type { Shiti } from './attempts/shiti'
import { banksAsking } from './papers/bank'
import type { Paper } from './papers/papers'

/**
 * Whether a learner may see a question by itself or as part of a knowledge point, or might at another time: most are
 * free, the rest are bought.
 */
export function opener(world: World, learner: Learner | null, subjectPath: string, time?: string) {
  const isGuest = levelOf(world, learner, subjectPath, time) === 'L0'
  return ({ isFree }: Shiti) => isFree || !isGuest
}

const attemptsWith = (world: World, learner: Learner, shiti: Shiti) =>
  [paperLogs, deletedLogs].flatMap((logs) => logs(world, learner).filter((log) => shitisOf(log).includes(shiti)))

/**
 * Whether it may be seen by itself, with its answer: a purchase opens what its own exam asks, and what stood in a paper
 * stays open, from the hand-in of an exam on.
 */
export const isReadable = (world: World, learner: Learner, shiti: Shiti) =>
  banksAsking(shiti).some(({ path }) => opener(world, learner, path)(shiti)) ||
  !attemptsWith(world, learner, shiti).every(isRunningExam)

export const isKeepable = (world: World, learner: Learner, shiti: Shiti) =>
  isReadable(world, learner, shiti) || attemptsWith(world, learner, shiti).length > 0

/** What of these a learner can practise. Where nothing is open all of them stand there, so that they can be asked for. */
export function practisable(shitis: Shiti[], isOpen: (shiti: Shiti) => boolean) {
  const open = shitis.filter(isOpen)
  return open.length ? open : shitis
}

/** A paper that isn't free comes with the question bank, some by themselves. */
export function isOpenTo(world: World, learner: Learner | null, subjectPath: string, paper: Paper): boolean {
  const { id, paperType, yongtu } = paper
  if (yongtu === audiences.everybody || levelOf(world, learner, subjectPath) !== 'L0') return true
  if (!learner) return false
  if (hasReceivedPaper(world, learner, id)) return true
  const product = paperProductOf(world, id)
  return (!!product && ownsProduct(world, learner, product)) || ownsPapers(world, learner, subjectPath, paperType)
}

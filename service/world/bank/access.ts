import { levelOf } from '../courses/rights'
import type { Learner } from '../people/people'
import type { World } from '../world'
import type { Shiti } from './attempts/shiti'

/** Whether a learner may see a question by itself or as part of a knowledge point: most are free, the rest are bought. */
export function opener(world: World, learner: Learner | null, subjectPath: string) {
  const isGuest = levelOf(world, learner, subjectPath) === 'L0'
  return ({ isFree }: Shiti) => isFree || !isGuest
}

/** What of these a learner can practise. Where nothing is open all of them stand there, so that they can be asked for. */
export function practisable(shitis: Shiti[], isOpen: (shiti: Shiti) => boolean) {
  const open = shitis.filter(isOpen)
  return open.length ? open : shitis
}

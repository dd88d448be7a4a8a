import { levelOf } from '../courses/rights'
import type { Learner } from '../people/people'
import { records, type World } from '../world'
import type { Contest } from './contests'

/** To book a contest is to sign up for it. */
interface SignUp {
  id: number
  learnerId: number
  actId: number
  isCancelled?: boolean
}

const signUps = records<SignUp>('contestSignUps')

export function takesPart(world: World, learner: Learner | null, { actId, examPath, isForStudents }: Contest) {
  const own = signUps(world, learner).findLast((each) => each.actId === actId)
  return own ? !own.isCancelled : isForStudents && levelOf(world, learner, examPath) === 'L2'
}

export function signUp(world: World, { id: learnerId }: Learner, { actId }: Contest, isCancelled = false) {
  signUps(world).remove((each) => each.learnerId === learnerId && each.actId === actId)
  signUps(world).add({ learnerId, actId, isCancelled })
}

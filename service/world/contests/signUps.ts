import { grantRight, isStudentBetween } from '../courses/rights'
import type { Learner } from '../people/people'
import { productOf } from '../shop/products'
import { timeText } from '../time'
import { records, type World } from '../world'
import { hasLecture, lectureIdOf, type Contest } from './contests'

/** To book a contest is to sign up for it. */
interface SignUp {
  id: number
  learnerId: number
  actId: number
  isCancelled?: boolean
}

const signUps = records<SignUp>('contestSignUps')

/** Students needn't book what is held while their class lasts. */
export function takesPart(world: World, learner: Learner | null, contest: Contest) {
  const { actId, examPath, isForStudents, start, end } = contest
  const own = signUps(world, learner).findLast((each) => each.actId === actId)
  if (own) return !own.isCancelled
  return isForStudents && isStudentBetween(world, learner, examPath, timeText(new Date(start)), timeText(new Date(end)))
}

/** Its lecture is booked along with it, and stays so when the contest is cancelled. */
export function signUp(world: World, learner: Learner, contest: Contest, isCancelled = false) {
  const { id: learnerId } = learner
  const { actId } = contest
  signUps(world).remove((each) => each.learnerId === learnerId && each.actId === actId)
  signUps(world).add({ learnerId, actId, isCancelled })
  const lecture = !isCancelled && hasLecture(contest) && productOf(world, lectureIdOf(contest))
  if (lecture) grantRight(world, learner, lecture, 'booking')
}

import { levelOf } from '../courses/rights'
import { mainExam } from '../exams/examRecords'
import { cast } from '../people/people'
import { records, type World } from '../world'

/** A tutored learner's place with a class teacher on WeChat. */
interface HelpGroup {
  id: number
  learnerId: number
  /** Empty for the adviser of somebody who has no class. */
  classifyId: string
  isTeacherAdded: boolean
}

export const helpGroups = records<HelpGroup>('helpGroups', () => [
  { id: 1, learnerId: cast.enrolled.id, classifyId: mainExam.path, isTeacherAdded: true },
  { id: 2, learnerId: cast.camper.id, classifyId: mainExam.path, isTeacherAdded: false },
])

export function addAdviser(world: World, { id: learnerId }: { id: number }) {
  const isKnown = helpGroups(world, { id: learnerId }).some(({ classifyId }) => !classifyId)
  if (!isKnown) helpGroups(world).add({ learnerId, classifyId: '', isTeacherAdded: true })
}

/** Nobody needs the teacher of a class that ran out before they added one. */
const neededGroups = (world: World, learner: { id: number }) =>
  helpGroups(world, learner).filter(
    ({ isTeacherAdded, classifyId }) => isTeacherAdded || levelOf(world, learner, classifyId) !== 'L0',
  )

export const groupsToJoin = (world: World, learner: { id: number }) =>
  neededGroups(world, learner).filter(({ isTeacherAdded }) => !isTeacherAdded)

/** The one of this exam. Where the learner has none of its own, as with a class for two exams, any other will do. */
export function hasAddedTeacher(world: World, learner: { id: number }, path?: string) {
  const all = neededGroups(world, learner)
  const ofExam = all.filter(({ classifyId }) => classifyId === path)
  return (ofExam.length ? ofExam : all).some(({ isTeacherAdded }) => isTeacherAdded)
}

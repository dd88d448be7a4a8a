import { levelOf } from '../courses/rights'
import { mainExam } from '../exams/examRecords'
import { cast } from '../people/people'
import { doneTime, hasCome } from '../staff'
import { records, type World } from '../world'

/** A tutored learner's place with a class teacher on WeChat. */
interface HelpGroup {
  id: number
  learnerId: number
  /** Empty for the adviser of somebody who has no class. */
  classifyId: string
  /** When the learner will have added the teacher; empty until they were invited to. */
  addedAt: string
}

export const helpGroups = records<HelpGroup>('helpGroups', (world) => [
  { id: 1, learnerId: cast.enrolled.id, classifyId: mainExam.path, addedAt: world.now },
  { id: 2, learnerId: cast.camper.id, classifyId: mainExam.path, addedAt: '' },
])

/** Nobody needs the teacher of a class that ran out before they added one. */
const neededGroups = (world: World, learner: { id: number }) =>
  helpGroups(world, learner).filter(
    ({ addedAt, classifyId }) => addedAt || levelOf(world, learner, classifyId) !== 'L0',
  )

export const groupsToJoin = (world: World, learner: { id: number }) =>
  neededGroups(world, learner).filter(({ addedAt }) => !addedAt)

/** WeChat isn't there to say who was added, so whoever is invited to add somebody does so soon. */
export function inviteToAdd(world: World, learner: { id: number }) {
  const addedAt = doneTime(world)
  for (const group of groupsToJoin(world, learner)) group.addedAt = addedAt
  if (!neededGroups(world, learner).length) helpGroups(world).add({ learnerId: learner.id, classifyId: '', addedAt })
}

/** The one of this exam. Where the learner has none of its own, as with a class for two exams, any other will do. */
export function hasAddedTeacher(world: World, learner: { id: number }, path?: string) {
  const all = neededGroups(world, learner)
  const ofExam = all.filter(({ classifyId }) => classifyId === path)
  return (ofExam.length ? ofExam : all).some(({ addedAt }) => addedAt && hasCome(world, addedAt))
}

import { mainExam } from '../exams/examRecords'
import { cast } from '../people/people'
import { records, type World } from '../world'

/** A tutored learner's place with a class teacher on WeChat. */
interface HelpGroup {
  id: number
  learnerId: number
  classifyId: string
  isTeacherAdded: boolean
}

export const helpGroups = records<HelpGroup>('helpGroups', () => [
  { id: 1, learnerId: cast.enrolled.id, classifyId: mainExam.path, isTeacherAdded: true },
  { id: 2, learnerId: cast.camper.id, classifyId: mainExam.path, isTeacherAdded: false },
])

/** The one of this exam, or any. */
export const hasAddedTeacher = (world: World, learner: { id: number }, path?: string) =>
  helpGroups(world, learner).some(({ isTeacherAdded, classifyId }) => isTeacherAdded && (!path || classifyId === path))

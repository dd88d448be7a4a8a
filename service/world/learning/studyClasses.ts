import { contests } from '../contests/contests'
import { nodeOf } from '../courses/catalog'
import { chaptersOf, livePlanOf } from '../courses/courses'
import type { Chapter } from '../courses/outline'
import type { Learner } from '../people/people'
import { mayStudy } from '../courses/rights'
import { dayText } from '../time'
import { published, type World } from '../world'

/** A chapter that is set for a day: a lesson, a paper, a material, a test or a live class. */
export interface StudyTask {
  /** "2025-01-31". */
  day: string
  chapter: Chapter
}

/** Learners who go through the same courses at the same pace. */
export interface StudyClass {
  id: number
  name: string
  subjectPath: string
  courseIds: number[]
  firstDay: string
  tasks: StudyTask[]
}

/** Two lessons or papers in three days, a material with the one before it, classes and tests when they are held. */
function classOf(world: World, daysSoFar: number, named: Omit<StudyClass, 'firstDay' | 'tasks'>): StudyClass {
  const firstDay = world.date(-daysSoFar)
  let steps = -1

  function dayFor({ id, type, resourceId }: Chapter) {
    if (type === '5') return livePlanOf(world, id)!.day
    if (type === '8') return dayText(new Date(contests(world).find(({ actId }) => actId === resourceId)!.start))
    if (type !== '4') steps++
    return world.date(Math.floor(steps * 1.5) - daysSoFar)
  }

  const tasks = named.courseIds
    .flatMap((id) => chaptersOf(world, id))
    .filter(({ type }) => type !== '1')
    .map((chapter) => ({ chapter, day: dayFor(chapter) }))
    .filter(({ day }) => day >= firstDay)
    .sort((one, other) => one.day.localeCompare(other.day))
  return { ...named, firstDay, tasks }
}

export const studyClasses = published<StudyClass[]>((world) => [
  classOf(world, 13, { id: 301, name: '全程通关 1 班', subjectPath: '1:103:163:', courseIds: [7002, 7001] }),
  classOf(world, 1, { id: 302, name: '峦试英语伴学班', subjectPath: '2:405:', courseIds: [7031] }),
])

/** Who has one of its courses is in a class. */
export const classesOf = (world: World, learner: Learner | null, path?: string) =>
  studyClasses(world).filter(
    ({ courseIds, subjectPath }) =>
      (path?.startsWith(subjectPath) ?? true) && courseIds.some((id) => mayStudy(world, learner, id)),
  )

/** A task is done when its course's catalogue says so. */
export const isDone = (world: World, learner: Learner, { chapter }: StudyTask) =>
  nodeOf(world, learner, chapter).isFinish === 'Y'

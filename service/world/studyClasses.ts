import { logsOf } from './bank/paperLogs'
import { chaptersOf, livePlanOf } from './courses/courses'
import type { Chapter } from './courses/outline'
import { chapterProgress, secondsOf, watchRecordOf } from './courses/watching'
import type { Learner } from './people'
import { mayStudy } from './rights'
import { published, type World } from './world'

/** A chapter that is set for a day: a lesson, a paper or a live class. */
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

const DAYS_SO_FAR = 13

export const studyClasses = published<StudyClass[]>((world) => {
  const dayAt = (distance: number) => world.day(distance).slice(0, 10)
  const courseIds = [7002, 7001]
  const chapters = courseIds.flatMap((id) => chaptersOf(world, id))
  const daily = chapters
    .filter(({ type }) => type === '2' || type === '3')
    .map((chapter, at) => ({ chapter, day: dayAt(Math.floor(at * 1.5) - DAYS_SO_FAR) }))
  const lives = chapters
    .filter(({ type }) => type === '5')
    .map((chapter) => ({ chapter, day: livePlanOf(world, chapter.id)!.day }))
  const tasks = [...daily, ...lives].sort((one, other) => one.day.localeCompare(other.day))
  return [
    { id: 301, name: '全程通关 1 班', subjectPath: '1:103:163:', courseIds, firstDay: dayAt(-DAYS_SO_FAR), tasks },
  ]
})

/** Who has one of its courses is in a class. */
export const classesOf = (world: World, learner: Learner | null) =>
  studyClasses(world).filter(({ courseIds }) => courseIds.some((id) => mayStudy(world, learner, id)))

/** A paper is done once handed in, a video once watched; a live class also by having been there. */
export function isDone(world: World, learner: Learner, { chapter }: StudyTask) {
  if (chapter.type === '3')
    return logsOf(world, learner).some(
      ({ dataId, workState, endedBy }) => dataId === chapter.resourceId && workState === 'End' && endedBy !== 'restart',
    )
  return (
    chapterProgress(world, learner, chapter).isFinished || secondsOf(watchRecordOf(world, learner, chapter.id, 0)) > 0
  )
}

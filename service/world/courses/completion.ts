import type { Learner } from '../people/people'
import { ownCourseId } from '../shop/sku'
import { timeText } from '../time'
import type { World } from '../world'
import { chaptersOf } from './courses'
import { openClassOf } from './openSchedule'
import type { Chapter, Course } from './outline'
import { rights } from './rights'
import { chapterProgress, lessonsOf, lessonTypeOf, watchRecords } from './watching'

/** When the learner opened or watched something of these chapters, in milliseconds. */
const momentsIn = (world: World, learner: Learner, chapters: Chapter[]) =>
  watchRecords(world, learner)
    .filter(({ chapterId }) => chapters.some(({ id }) => id === chapterId))
    .flatMap(({ openedAt, spans }) => [...openedAt, ...spans.map(({ endedAt }) => endedAt)])

/** How many lessons or classes a learner has finished a course with, and when; null while one is left. */
export function completionOf(world: World, learner: Learner, course: Course) {
  const parts = lessonsOf(world, course.id, lessonTypeOf(course))
  if (!parts.length || parts.some((part) => !chapterProgress(world, learner, part).isFinished)) return null
  return { count: parts.length, time: timeText(new Date(Math.max(...momentsIn(world, learner, parts)))) }
}

/** The open classes that a learner came to or made up for, with the time when they did. */
export const attendedOpenClasses = (world: World, learner: Learner) =>
  rights(world, learner).flatMap(({ skuId }) => {
    const held = openClassOf(world, skuId)
    const chapters = held ? chaptersOf(world, ownCourseId(skuId)) : []
    if (!held || !chapters.some((chapter) => chapterProgress(world, learner, chapter).isFinished)) return []
    return { id: skuId, name: held.name, time: timeText(new Date(Math.min(...momentsIn(world, learner, chapters)))) }
  })

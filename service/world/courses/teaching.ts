import type { Section } from '../bank/attempts/shiti'
import { everyArea } from '../bank/papers/bank'
import { AFTER_LESSON, papersOf } from '../bank/papers/papers'
import { datesOf } from '../cycles'
import type { World } from '../world'
import { filmNames } from './films'
import { filmFor, heading, lesson, live, type Draft } from './outline'
import { handoutTitle, ways, type Way } from './ways'

/** What a product's own course teaches: lessons or live classes with these titles, or areas of knowledge point by point. */
export type Teaching = { lessons: string[]; handout?: string } | { classes: string[] } | { areas: Section[]; way: Way }

/** Where none suits, areas take turns. */
const filmOn = (area: Section) => filmFor(area.name, filmNames[everyArea.indexOf(area) % filmNames.length])

/** An area as a chapter: a lesson on each of its points, and the handout with the first. */
export const chapterOn = (area: Section, way: Way = '考点精讲'): Draft =>
  heading(
    area.name,
    area.children.map(({ name }, at) =>
      lesson(ways[way].lessonOn(name), filmOn(area), at ? {} : { isTrial: true, wares: [handoutTitle(area, way)] }),
    ),
  )

/** The short papers that follow the lessons on an exam or a class. */
export const exercisesOn = (world: World, path: string): Draft =>
  heading(
    '课后练习',
    papersOf(world, path)
      .filter(({ paperType }) => paperType === AFTER_LESSON)
      .map(({ id, paperName }) => ({ title: paperName, type: '3', resourceId: id })),
  )

/** The first class was held a few days before the beginning, the next ones follow every third day. */
const FIRST_CLASS = -4

export function draftsOf(world: World, teaching: Teaching): Draft[] {
  if ('areas' in teaching) return teaching.areas.map((area) => chapterOn(area, teaching.way))
  if ('lessons' in teaching) {
    const first = { isTrial: true, wares: teaching.handout ? [teaching.handout] : [] }
    return teaching.lessons.map((title, at) => lesson(title, filmFor(title), at ? {} : first))
  }
  return teaching.classes.map((title, at) => live(title, { days: datesOf(world, FIRST_CLASS + at * 3) }))
}

import { chapterTypes, paperTypes } from '@/config/kinds'
import type { Section } from '../bank/attempts/shiti'
import { papersOf } from '../bank/papers/papers'
import { classDates } from '../cycles'
import type { World } from '../world'
import { films, type FilmName } from './films'
import { filmsOn } from './lessonFilms'
import { heading, lesson, live, type Draft } from './outline'
import { handoutTitle, ways, type Way } from './ways'

/** What a product's own course teaches: films by the titles of their lessons, live classes, or areas of knowledge. */
export type Teaching =
  | { lessons: Record<string, FilmName>; handout?: string }
  | { classes: string[]; handouts?: string[] }
  | { areas: Section[]; way: Way }

/**
 * Each area as a chapter: a lesson for each film about it, and with the first the handout on all its points. Anybody may
 * try the first lesson of all, if others follow it.
 */
export function chaptersOn(areas: Section[], way: Way = '考点精讲'): Draft[] {
  const isAlone = areas.flatMap(filmsOn).length === 1
  return areas.map((area, chapter) =>
    heading(
      area.name,
      filmsOn(area).map((film, at) =>
        lesson(ways[way].lessonOn(films[film].title), film, {
          isRequired: !at,
          isTrial: !isAlone && !chapter && !at,
          wares: at ? [] : [handoutTitle(area, way)],
        }),
      ),
    ),
  )
}

/** The short papers that follow the lessons on an exam or a class. */
export const exercisesOn = (world: World, path: string): Draft =>
  heading(
    '课后练习',
    papersOf(world, path)
      .filter(({ paperType }) => paperType === paperTypes.afterLesson)
      .map(({ id, paperName }) => ({ title: paperName, type: chapterTypes.paper, resourceId: id })),
  )

/** The first class was held a few days before the beginning, the next ones follow every third day. */
const FIRST_CLASS = -4
const STEP = 3

export function draftsOf(world: World, teaching: Teaching): Draft[] {
  if ('areas' in teaching) return chaptersOn(teaching.areas, teaching.way)
  if ('lessons' in teaching) {
    const first = { isTrial: true, wares: teaching.handout ? [teaching.handout] : [] }
    return Object.entries(teaching.lessons).map(([title, film], at) => lesson(title, film, at ? {} : first))
  }
  const { classes, handouts = [] } = teaching
  // After the last class the first one is held again, so there is always one to come.
  const round = classes.length * STEP
  return classes.map((title, at) => ({
    ...live(title, classDates(world, FIRST_CLASS + at * STEP, round)),
    wares: handouts.slice(at, at + 1),
  }))
}

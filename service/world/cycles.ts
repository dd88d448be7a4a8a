import { dayAfter } from './time'
import { beginningOf, type World } from './world'

/** The date so many days from the beginning, whatever day it is now: what comes round keeps its dates. */
export const fixedDate = (world: World, distance: number) => dayAfter(beginningOf(world).slice(0, 10), distance)

/** Dates are known so many days ahead. */
export const AHEAD = 7

/** The dates of what takes place so many days from the beginning and then again and again: all that are known yet. */
export function datesOf(world: World, distance: number, everyDays = 21, ahead = AHEAD) {
  const dates = [fixedDate(world, distance)]
  for (let next = dates[0]!; (next = dayAfter(next, everyDays)) <= world.date(ahead);) dates.push(next)
  return dates
}

/** A live class has the date on which it was held last or, once that is less than a week away, is held next. */
export const classDates = (world: World, distance: number, everyDays = 21) => ({
  firstDay: fixedDate(world, distance),
  day: datesOf(world, distance, everyDays, AHEAD - 1).at(-1)!,
})

/** What comes round brings one after the other. A turn may lie before the first. */
export const inTurn = <Item>(all: readonly Item[], turn: number): Item | undefined => all.at(turn % all.length)

/** The last day of an offer that is made every other week; undefined while there is none. */
export const lastDayOfOffer = (world: World, distance: number) =>
  datesOf(world, distance, 2 * AHEAD).find((day) => day >= world.today)

import { dayAfter, msOf } from './time'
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

/** A course's classes are known until each comes again, so there is always a next one. */
export const classDates = (world: World, distance: number, everyDays = 21) =>
  datesOf(world, distance, everyDays, everyDays)

/** The dates of one day of the week, 0 for Sunday, from the last one before the beginning on. */
export function weeklyDates(world: World, weekday: number) {
  const first = new Date(msOf(beginningOf(world))).getDay()
  return datesOf(world, -1 - ((first - weekday + 6) % 7), 7)
}

/** What comes round brings one after the other. A turn may lie before the first. */
export const inTurn = <Item>(all: readonly Item[], turn: number): Item | undefined => all.at(turn % all.length)

const ROUND = 1_000_000_000

/** Each time has an id of its own: the first that of the thing itself, the later ones with their number before it. */
export const idInRound = (id: number, round: number) => round * ROUND + id

export const idInFirstRound = (id: number) => id % ROUND

/** The last day of an offer that is made every other week; undefined while there is none. */
export const lastDayOfOffer = (world: World, distance: number) =>
  datesOf(world, distance, 2 * AHEAD).find((day) => day >= world.today)

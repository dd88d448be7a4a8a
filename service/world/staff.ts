import { timeText } from './time'
import type { World } from './world'

/**
 * Staff act by the world's clock, and nothing runs on a timer: what they will do is settled when the work arrives,
 * with its time, and shows once that time has come.
 */
export interface Turn {
  /** When somebody takes the work up, in milliseconds. */
  begins: number
  /** When it is done. */
  ends: number
}

/** From the arrival of a piece of work until it is done. */
export const STAFF_DELAY = 120_000

export const turnAfter = (arrival: number): Turn => ({
  begins: arrival + STAFF_DELAY * 0.75,
  ends: arrival + STAFF_DELAY,
})

/** The time by which work that arrives now will be done. */
export const doneTime = (world: World) => timeText(new Date(world.ms + STAFF_DELAY))

export const hasCome = (world: World, time: string) => time <= world.now

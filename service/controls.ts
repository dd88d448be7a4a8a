import type { Disturbance, World } from './world/world'
import { resetWorld } from './world/worlds'

/** What a test may do to its world, by the last part of "/@w/<world>/@control/…". */
const controls = {
  /** The world as it was on its first day. */
  reset: (world: World) => resetWorld(world),
  /** Sets the clock, which then runs on, or moves it by so many milliseconds. */
  clock(world: World, { time, shift }: { time?: string; shift?: number }) {
    world.clockShift = time ? new Date(time).getTime() - Date.now() : world.clockShift + Number(shift ?? 0)
  },
  disturb(world: World, disturbance: Disturbance) {
    world.disturbances.push(disturbance)
  },
  calm(world: World) {
    world.disturbances = []
  },
  received: (world: World) => world.received,
}

export type Controls = typeof controls

export function control(world: World, name: string, params: object): unknown {
  if (!Object.hasOwn(controls, name)) return null
  return (controls[name as keyof Controls] as (world: World, params: object) => unknown)(world, params)
}

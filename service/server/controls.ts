import type { Disturbance, World } from '../world/world'
import { resetWorld } from './worlds'

/** What a test may do to its world, by the last part of "/@w/<world>/@control/…". */
const controls = {
  /** The world as it was on its first day. */
  reset: (world: World) => resetWorld(world),
  shiftClock(world: World, { milliseconds }: { milliseconds: number }) {
    world.clockShift += milliseconds
  },
  disturb(world: World, disturbance: Disturbance) {
    world.disturbances.push(disturbance)
  },
  calm(world: World) {
    world.disturbances = []
  },
  received: (world: World) => world.received,
}

export function control(world: World, name: string, params: object): unknown {
  if (!Object.hasOwn(controls, name)) return null
  return (controls[name as keyof typeof controls] as (world: World, params: object) => unknown)(world, params)
}

import type { IncomingMessage, ServerResponse } from 'node:http'
import { typeOf } from '../protocol/mime'
import { readSent } from '../protocol/params'
import { setReview } from '../world/home/storeReview'
import type { Disturbance, World } from '../world/world'
import { keep, resetWorld } from './worlds'

/** What a test may do to its world, by the last part of "/@w/<world>/@control/…". */
const controls = {
  /** The world as it was on its first day. */
  reset: (world: World) => resetWorld(world),
  shiftClock(world: World, { milliseconds }: { milliseconds: number }) {
    world.clockShift += milliseconds
  },
  setClock(world: World, { milliseconds }: { milliseconds: number }) {
    world.clockShift = milliseconds - Date.now()
  },
  disturb(world: World, disturbance: Disturbance) {
    world.disturbances.push(disturbance)
  },
  review: (world: World, { isOn }: { isOn: boolean }) => setReview(world, isOn),
  beBare: (world: World) => void (world.isBare = true),
  calm(world: World) {
    world.disturbances = []
  },
  received: (world: World) => world.received,
}

/** A browser names the origin of every POST, a test's own hand names none: so no web page gets through. */
export async function serveControl(world: World, name: string, request: IncomingMessage, response: ServerResponse) {
  if (request.method !== 'POST') return response.writeHead(405, { allow: 'POST' }).end()
  if (request.headers.origin) return response.writeHead(403).end()
  if (!Object.hasOwn(controls, name)) return response.writeHead(404).end()

  const control = controls[name as keyof typeof controls] as (world: World, params: object) => unknown
  const { params } = await readSent(request, new URLSearchParams())
  const result = control(world, params) ?? null
  keep(world)
  return response.writeHead(200, { 'content-type': typeOf('.json') }).end(JSON.stringify(result))
}

import type { Trace } from '@/features/orders/calls'
import { addresses, parcels } from '../people/addresses'
import { cast } from '../people/people'
import { STAFF_DELAY } from '../staff'
import { DAY, msOf, timeText } from '../time'
import { records, type World } from '../world'

interface Shipment {
  id: number
  learnerId: number
  /** 0 for what was not ordered in the shop. */
  orderId: number
  /** When the warehouse heard of it, in milliseconds. */
  since: number
}

export const shipments = records<Shipment>('shipments', (world) => [
  { id: 1, learnerId: cast.enrolled.id, orderId: 9008, since: msOf(world.day(-4, '09:12')) },
  { id: 2, learnerId: cast.enrolled.id, orderId: 0, since: msOf(world.day(-20, '12:26')) },
  { id: 3, learnerId: cast.enrolled.id, orderId: 0, since: msOf(world.day(-1, '18:40')) },
  { id: 4, learnerId: cast.enrolled.id, orderId: 0, since: msOf(world.day(-25, '09:05')) },
])

export const expressNoOf = ({ id }: { id: number }) => `YF${73_100_420_000 + id}`

/** Posts something to a learner, who is asked for an address where there is none yet. Gives the express number. */
export function ship(world: World, learner: { id: number }, resName: string, orderId = 0) {
  if (!addresses(world, learner).length) parcels(world).add({ learnerId: learner.id, resName, num: 1 })
  return expressNoOf(shipments(world).add({ learnerId: learner.id, orderId, since: world.ms }))
}

/** Whoever had no address until now gets their parcels from now on. */
export function shipWaiting(world: World, learner: { id: number }) {
  for (const shipment of shipments(world, learner)) shipment.since = world.ms
}

export const CARRIER = '云帆速运'

const HOUR = 3_600_000

const arrivalOf = (since: number) => since + 2 * DAY

const journeyFrom = (since: number) =>
  [
    [since, 'ACCEPT', '仓库已接单，正在配货'],
    [since + STAFF_DELAY, 'GOT', '包裹已由云帆速运揽收'],
    [since + 9 * HOUR, 'DEPARTURE', '包裹已离开北京转运中心'],
    [since + 46 * HOUR, 'SENT', '快递员正在派送，请保持电话畅通'],
    [arrivalOf(since), 'ARRIVAL', '包裹已签收，感谢使用云帆速运'],
  ] as const

/** A parcel is in the warehouse, on its way, or there. */
export function stageOf(world: World, expressNo: string) {
  const { since = world.ms } = shipments(world).find((shipment) => expressNoOf(shipment) === expressNo) ?? {}
  if (world.ms < since + STAFF_DELAY) return 'PENDING'
  return world.ms < arrivalOf(since) ? 'SHIPPED' : 'COMPLETED'
}

/** The steps that have happened by now, the latest first. Nothing leaves the warehouse without an address. */
export function traceOf(world: World, shipment: Shipment): Trace {
  const hasAddress = addresses(world, { id: shipment.learnerId }).length > 0
  const steps = journeyFrom(shipment.since)
    .filter(([time, step]) => step === 'ACCEPT' || (hasAddress && time <= world.ms))
    .map(([time, infoContent, processInfo]) => ({
      processInfo: hasAddress ? processInfo : '仓库已接单，填写收货地址后即可寄出',
      infoContent,
      upload_Time: timeText(new Date(time)),
    }))
    .reverse()
  return { expressCompanyName: CARRIER, expressNo: expressNoOf(shipment), traceLog: JSON.stringify(steps) }
}

import type { ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import type { EventStream, ServerEvent } from '../protocol/events'
import type { Disturbance } from '../world/world'

const RETRY = 1000

const toLines = ({ id, event, data }: ServerEvent) =>
  [id && `id: ${id}`, event && `event: ${event}`, `data: ${JSON.stringify(data)}`].filter(Boolean).join('\n')

/** The connection stays open after the last event: a browser takes any end for a break, and would ask again. */
export async function sendEvents(response: ServerResponse, { events }: EventStream, disturbance: Disturbance) {
  if (!events) return void response.writeHead(204).end()
  response.writeHead(200, { 'content-type': 'text/event-stream; charset=utf-8', 'cache-control': 'no-store' })
  response.write(`retry: ${RETRY}\n\n`)
  let count = 0
  for (const event of events) {
    await wait(event.after ?? 0)
    if (count === disturbance.cutAfter) response.destroy()
    if (response.destroyed || count === disturbance.stallAfter) return
    response.write(`${toLines(event)}\n\n`)
    event.onSent?.()
    count++
  }
}

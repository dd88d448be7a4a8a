import { once } from 'node:events'
import { request, type IncomingMessage } from 'node:http'
import { json } from 'node:stream/consumers'
import { tidy } from '../protocol/params'
import type { Disturbance, ReceivedCall } from '../world/world'

/** What a test may do to its own world: `const world = worldControl('http://localhost:8787', 'login-test')`. */
export function worldControl(server: string, world: string) {
  // Not `fetch`: in a test with a document that speaks as a web page, and the controls answer none.
  const ask = async (action: string, params: object = {}) => {
    const call = request(`${server}/@w/${world}/@control/${action}`, { method: 'POST', agent: false })
    const [answer] = (await once(call.end(JSON.stringify(params)), 'response')) as [IncomingMessage]
    if (answer.statusCode !== 200) throw new Error(`The service didn't take "${action}": ${answer.statusCode}`)
    return json(answer)
  }
  return {
    name: world,
    /** The world as it was on its first day. */
    reset: () => ask('reset'),
    shiftClock: (milliseconds: number) => ask('shiftClock', { milliseconds }),
    /** From this moment the clock runs on. */
    setClock: (moment: Date) => ask('setClock', { milliseconds: moment.getTime() }),
    /** Has the phone's store review the app, or ends that. */
    review: (isOn = true) => ask('review', { isOn }),
    /** Delays, refuses, breaks or loses the answers of a path. */
    disturb: (path: string, how: Omit<Disturbance, 'path'>) => ask('disturb', { ...how, path }),
    /** Lets the services speak as those of other makers do: no extras, and refusals with codes that the app doesn't know. */
    beBare: () => ask('beBare'),
    /** Ends all disturbances. */
    calm: () => ask('calm'),
    /** The calls that arrived, oldest first; those of one path when it is named. */
    async received(path?: string) {
      const calls = (await ask('received')) as ReceivedCall[]
      return path ? calls.filter((call) => call.path === tidy(path)) : calls
    },
  }
}

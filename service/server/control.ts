import { tidy } from '../protocol/params'
import type { Disturbance, ReceivedCall } from '../world/world'

/** What a test may do to its own world: `const world = worldControl('http://localhost:8787', 'login-test')`. */
export function worldControl(server: string, world: string) {
  const ask = async (action: string, params: object = {}) => {
    const answer = await fetch(`${server}/@w/${world}/@control/${action}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(params),
    })
    if (!answer.ok) throw new Error(`The service didn't take "${action}": ${answer.status}`)
    return answer.json() as Promise<unknown>
  }
  return {
    name: world,
    /** The world as it was on its first day. */
    reset: () => ask('reset'),
    shiftClock: (milliseconds: number) => ask('shiftClock', { milliseconds }),
    /** Delays, refuses, breaks or loses the answers of a path. */
    disturb: (path: string, how: Omit<Disturbance, 'path'>) => ask('disturb', { ...how, path }),
    /** Ends all disturbances. */
    calm: () => ask('calm'),
    /** The calls that arrived, oldest first; those of one path when it is named. */
    async received(path?: string) {
      const calls = (await ask('received')) as ReceivedCall[]
      return path ? calls.filter((call) => call.path === tidy(path)) : calls
    },
  }
}

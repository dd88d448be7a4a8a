import type { World } from '../world/world'

const REMEMBERED = 200

const answers = new WeakMap<World, Map<string, Promise<unknown>>>()

/** A call that a browser sends again, because the connection broke before its answer, isn't done again. */
export function once<Answer>(world: World, id: string | undefined, run: () => Promise<Answer>) {
  if (!id) return run()
  const latest = answers.get(world) ?? new Map<string, Promise<unknown>>()
  answers.set(world, latest)
  if (!latest.has(id)) latest.set(id, run())
  if (latest.size > REMEMBERED) latest.delete(latest.keys().next().value!)
  return latest.get(id) as Promise<Answer>
}

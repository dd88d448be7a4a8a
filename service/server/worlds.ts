import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { World } from '../world/world'

/** All worlds of one running server. They live on `globalThis`, so that an edit of the service keeps them. */
interface Universe {
  worlds: Map<string, World>
  /** Names the files, so that two servers side by side never write the same one. */
  port: number
  /** Set while the main world waits to be written. */
  saving?: NodeJS.Timeout
}

const shared = globalThis as { quzoUniverse?: Universe }
const universe: Universe = (shared.quzoUniverse ??= { worlds: new Map(), port: 0 })

const MAIN = 'main'
const FOLDER = '.data'

/** Built, the service is one file. Each build has a world of its own, so none meets rows that another one wrote. */
const build = createHash('md5')
  .update(readFileSync(new URL(import.meta.url)))
  .digest('hex')
  .slice(0, 8)
const stateFile = () => join(FOLDER, `world-${universe.port}-${build}.json`)

/** Where the uploads of a world lie. */
export const folderOf = ({ name }: World) =>
  name === MAIN ? join(FOLDER, `files-${universe.port}`) : join(tmpdir(), 'quzo-files', name)

export function openWorld(name: string, port = universe.port): World {
  universe.port = port
  const known = universe.worlds.get(name)
  if (known) return known

  const world = new World(name)
  universe.worlds.set(name, world)
  if (name === MAIN) {
    if (existsSync(stateFile())) Object.assign(world, JSON.parse(readFileSync(stateFile(), 'utf8')))
    process.on('exit', () => universe.saving && save())
    for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit())
  }
  return world
}

export function resetWorld(world: World) {
  rmSync(folderOf(world), { recursive: true, force: true })
  Object.assign(world, new World(world.name))
}

/** Called after each call. Only the main world outlives a restart. */
export function keep({ name }: World) {
  if (name === MAIN) universe.saving ??= setTimeout(save, 1000)
}

function save() {
  universe.saving = undefined
  const { rows, clockShift, begun } = universe.worlds.get(MAIN)!
  try {
    mkdirSync(FOLDER, { recursive: true })
    writeFileSync(`${stateFile()}.new`, JSON.stringify({ rows, clockShift, begun }))
    renameSync(`${stateFile()}.new`, stateFile())
  } catch (error) {
    console.error(`What learners did could not be saved: ${(error as Error).message}`)
  }
}

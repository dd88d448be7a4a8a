import { renameSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { World } from '../world/world'
import { addChanges, readState, writeState, type Kept, type Saved } from './stateFile'

/** All worlds of one running server. They live on `globalThis`, so that an edit of the service keeps them. */
interface Universe {
  worlds: Map<string, World>
  /** Names the files, so that two servers side by side never write the same one. */
  port: number
  /** What the state file holds of the main world. Without it, the next save writes the whole. */
  saved?: Saved
}

const shared = globalThis as { quzoUniverse?: Universe }
const universe: Universe = (shared.quzoUniverse ??= { worlds: new Map(), port: 0 })

const MAIN = 'main'

const FOLDER = '.data'
const stateFile = () => join(FOLDER, `world-${universe.port}.json`)

/** Where the uploads of a world lie. */
export const folderOf = ({ name }: World) =>
  name === MAIN ? join(FOLDER, `files-${universe.port}`) : join(tmpdir(), 'quzo-files', name)

export function openWorld(name: string, port = universe.port): World {
  universe.port = port
  const known = universe.worlds.get(name)
  if (known) return known

  const world = new World(name)
  universe.worlds.set(name, world)
  if (name === MAIN) Object.assign(world, keptState())
  return world
}

export function resetWorld(world: World) {
  rmSync(folderOf(world), { recursive: true, force: true })
  Object.assign(world, new World(world.name))
  if (world.name === MAIN) universe.saved = undefined
}

/**
 * Called before each answer, so that what was confirmed outlives a crash. Only the main world is written, and of it only
 * what was looked at since can have changed.
 */
export function keep(world: World) {
  if (world.name !== MAIN) return
  const file = stateFile()
  const { saved } = universe
  try {
    universe.saved = undefined
    universe.saved = saved ? addChanges(file, saved, world, world.lookedAt) : writeState(file, world)
    world.lookedAt.clear()
  } catch (error) {
    console.error(`What learners did could not be saved to ${file}: ${(error as Error).message}`)
  }
}

function keptState(): Partial<Kept> {
  const file = stateFile()
  try {
    return readState(file)
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {}
    console.error(`${file} can't be read, so the world starts afresh; the old file is kept as ${file}.broken`)
    renameSync(file, `${file}.broken`)
    return {}
  }
}

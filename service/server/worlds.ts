import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { World } from '../world/world'

interface Kept {
  rows: World['rows']
  clockShift: number
}

/** All worlds of one running server. They live on `globalThis`, so that an edit of the service keeps them. */
interface Universe {
  worlds: Map<string, World>
  /** Names the files, so that two servers side by side never write the same one. */
  port: number
  /** The main world as the state file holds it. */
  saved: string
}

const shared = globalThis as { quzoUniverse?: Universe }
const universe: Universe = (shared.quzoUniverse ??= { worlds: new Map(), port: 0, saved: '' })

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
  if (name === MAIN) Object.assign(world, readState())
  return world
}

export function resetWorld(world: World) {
  rmSync(folderOf(world), { recursive: true, force: true })
  Object.assign(world, new World(world.name))
}

/** Called before each answer, so that what was confirmed outlives a crash. Only the main world is written. */
export function keep({ name, rows, clockShift }: World) {
  if (name !== MAIN) return
  const text = JSON.stringify({ rows, clockShift } satisfies Kept)
  if (text === universe.saved) return
  const file = stateFile()
  try {
    mkdirSync(FOLDER, { recursive: true })
    writeFileSync(`${file}.new`, text)
    renameSync(`${file}.new`, file)
    universe.saved = text
  } catch (error) {
    console.error(`What learners did could not be saved to ${file}: ${(error as Error).message}`)
  }
}

function readState(): Partial<Kept> {
  const file = stateFile()
  try {
    universe.saved = readFileSync(file, 'utf8')
    return JSON.parse(universe.saved) as Kept
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {}
    console.error(`${file} can't be read, so the world starts afresh; the old file is kept as ${file}.broken`)
    renameSync(file, `${file}.broken`)
    return {}
  }
}

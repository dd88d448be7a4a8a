import type { Database, SqlJsStatic } from 'sql.js'
import wasmAddress from 'sql.js/dist/sql-wasm-browser.wasm?url'
import { KitError } from '@/kit/base/error'
import { taskQueue } from '@/kit/base/queue'
import { afterStartRush } from '@/kit/base/startRush'
import { disk } from './disk'

export type SqlValue = string | number | null | undefined
export type Row = Record<string, string | number | null>

interface OpenDatabase {
  path: string
  /** None while there is no file. */
  engine?: Database
  /** The stamp of the file that the engine holds. */
  savedAt: number
}

const databases = new Map<string, OpenDatabase>()
const inTurn = taskQueue()
let library: Promise<SqlJsStatic> | undefined

/** SQLite is fetched when a file is first read or written. Node, where the tests run, finds its file by itself. */
async function loadLibrary() {
  await afterStartRush()
  const { default: initialise } = await import('sql.js')
  return initialise(typeof process === 'undefined' ? { wasmBinary: await fetchEngine() } : {})
}

/** Left to the library, a file that didn't come would be missing until the next start: it never asks twice. */
async function fetchEngine() {
  const response = await fetch(wasmAddress)
  if (!response.ok) throw new KitError(`SQLite did not come: ${response.status}`)
  return response.arrayBuffer()
}

async function startEngine(file?: File) {
  library ??= loadLibrary()
  library.catch(() => (library = undefined)) // a phone without a network may try again later
  const { Database: Engine } = await library
  return new Engine(file && new Uint8Array(await file.arrayBuffer()))
}

async function load(path: string): Promise<OpenDatabase> {
  const file = (await disk.read(path)) as File | undefined
  return file ? { path, engine: await startEngine(file), savedAt: file.lastModified } : { path, savedAt: 0 }
}

/** The engine works on a copy in memory: another tab may have written the file since. */
async function current(name: string): Promise<OpenDatabase> {
  const database = databases.get(name)
  if (!database) throw new KitError('the database is closed')
  const file = (await disk.read(database.path)) as File | undefined
  if ((file?.lastModified ?? 0) === database.savedAt) return database
  const fresh = await load(database.path)
  database.engine?.close()
  databases.set(name, fresh)
  return fresh
}

async function save(database: OpenDatabase) {
  const lastModified = Math.max(Date.now(), database.savedAt + 1)
  const bytes = database.engine!.export() as Uint8Array<ArrayBuffer>
  database.savedAt = -1 // a change that can't be written is forgotten with the next reading of the file
  await disk.write(database.path, new File([bytes], database.path, { lastModified }))
  database.savedAt = lastModified
}

/** Keeps the other tabs out between the reading and the writing of a file. Some browsers have no locks. */
const alone = (task: () => Promise<void>): Promise<void> => navigator.locks?.request('kit-database', task) ?? task()

/** SQLite takes numbers beyond 32 bits as fractions, and would write a time as "1766700000000.0" into a text column. */
const toBound = (value: SqlValue) =>
  Number.isSafeInteger(value) ? (BigInt(value!) as unknown as number) : (value ?? null)

export const isOpen = (name: string) => databases.has(name)

/** Whether an open database has its file yet. */
export const isStored = (name: string) => (databases.get(name)?.savedAt ?? 0) > 0

/** Opens a database kept in a file of the document folder. The first statement that changes something makes the file. */
export const open = (name: string, path: string) =>
  inTurn(async () => {
    if (!isOpen(name)) databases.set(name, await load(path))
  })

export const close = (name: string) =>
  inTurn(() => {
    databases.get(name)?.engine?.close()
    databases.delete(name)
  })

/** Runs a statement; what it changed is on the disk when this resolves. */
export const execute = (name: string, sql: string, values: SqlValue[] = []) =>
  inTurn(() =>
    alone(async () => {
      const database = await current(name)
      database.engine ??= await startEngine()
      database.engine.run(sql, values.map(toBound))
      await save(database)
    }),
  )

/** Gives no rows while there is no file. */
export const select = <T = Row>(name: string, sql: string, values: SqlValue[] = []) =>
  inTurn(async () => {
    const { engine } = await current(name)
    if (!engine) return []
    const statement = engine.prepare(sql, values.map(toBound))
    const rows: T[] = []
    while (statement.step()) rows.push(statement.getAsObject() as T)
    statement.free()
    return rows
  })

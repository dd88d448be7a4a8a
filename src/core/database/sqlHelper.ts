import { exclusively } from '@/kit/base/queue'
import * as downRecords from './downRecords'
import * as lookRecords from './lookRecords'
import * as sqlDatabase from './sqlDatabase'
import * as sqlTables from './sqlTables'

type Operations = Record<string, (...args: never[]) => unknown>

const { isOpen, isStored: _isStored, getDbName, getDbPath, ...engine } = sqlDatabase
const { removeDuplicatesWithComma, ...logs } = lookRecords
const operations = { ...engine, ...sqlTables, ...downRecords, ...logs }

const inTurn = <T>(task: () => T | Promise<T>) => exclusively('sqlHelper', task)

/** Each operation as a task of its own. */
function queued<Some extends Operations>(some: Some): Some {
  const entries = Object.entries(some).map(([name, run]) => [name, (...args: never[]) => inTurn(() => run(...args))])
  return Object.fromEntries(entries)
}

/**
 * The local database. Pages and tabs call it side by side, and any of them may close it, so its operations run one at a time in
 * the order of the calls: nobody reads between another's reading and writing, or finds the database closed midway.
 */
export const sqlHelper = {
  ...queued(operations),
  isOpen,
  getDbName,
  getDbPath,
  removeDuplicatesWithComma,
  /** Runs several operations as one task. They are handed in, since the queued ones would wait for this very task. */
  task: <T>(work: (sql: typeof operations) => Promise<T>) => inTurn(() => work(operations)),
}

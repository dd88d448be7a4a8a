import * as database from '@/kit/data/database'
import type { Row, SqlValue } from '@/kit/data/database'
import { own } from '@/core/edition/edition'

/**
 * The one database of the phone: downloaded courses, downloaded videos, and watch logs that wait for a network. None
 * of these functions throws; they say by their result whether they worked.
 */
const suffix = () => own('databaseSuffix') ?? '_new'

export const getDbName = () => `course${suffix()}`
export const getDbPath = () => `_doc/dovezidoru${suffix()}.db`

const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  )

export const isOpen = () => database.isOpen(getDbName())
export const isStored = () => database.isStored(getDbName())
export const openComDB = () => succeeds(database.open(getDbName(), getDbPath()))
export const closeComDB = () => succeeds(database.close(getDbName()))
export const openDB = async () => isOpen() || openComDB()

export const executeSQL = (statement: string, values: SqlValue[] = []) =>
  succeeds(database.execute(getDbName(), statement, values))

export const selectSQL = <T = Row>(query: string, values: SqlValue[] = []): Promise<T[] | null> =>
  database.select<T>(getDbName(), query, values).catch(() => null)

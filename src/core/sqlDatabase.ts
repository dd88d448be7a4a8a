import * as database from '@/kit/database'
import type { Row, SqlValue } from '@/kit/database'
import { isSelectPackName } from './edition'

/**
 * The one database of the phone: downloaded courses, downloaded videos, and watch logs that wait for a network. None
 * of these functions throws; they say by their result whether they worked.
 */
const [name, path] = isSelectPackName(['QUZO'])
  ? ['course', '_doc/dovezidoru.db']
  : ['course_new', '_doc/dovezidoru_new.db']

export const getDbName = () => name
export const getDbPath = () => path

const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  )

export const isOpen = () => database.isOpen(name)
export const openComDB = () => succeeds(database.open(name, path))
export const closeComDB = () => succeeds(database.close(name))
export const openDB = async () => isOpen() || openComDB()

export const executeSQL = (statement: string, values: SqlValue[] = []) =>
  succeeds(database.execute(name, statement, values))

export const selectSQL = <T = Row>(query: string, values: SqlValue[] = []): Promise<T[] | null> =>
  database.select<T>(name, query, values).catch(() => null)

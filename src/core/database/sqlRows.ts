import type { SqlValue } from '@/kit/data/database'
import { executeSQL, isStored, selectSQL } from './sqlDatabase'
import { createTable, type Rows, type TableName } from './sqlTables'

/** Any columns of a table, as callers hand them in: numbers may be texts, and absent ones are stored as null. */
export type Fields<Table extends TableName> = { [Column in keyof Rows[Table]]?: SqlValue }

/** Rows are found by the values of columns; a list stands for any of its values. */
export type Match<Table extends TableName> = { [Column in keyof Rows[Table]]?: SqlValue | SqlValue[] }

const isAnyOf = (column: string, value: SqlValue | SqlValue[]) =>
  Array.isArray(value) ? `${column} in (${value.map(() => '?').join(', ')})` : `${column} is ?`

const where = (match: object) =>
  `where ${Object.entries(match)
    .map(([column, value]) => isAnyOf(column, value))
    .join(' and ')}`

const valuesOf = (record: object) => Object.values(record).flat() as SqlValue[]

/** `more` is further SQL of the calling code, with its own values. */
export const readRows = <Table extends TableName>(
  table: Table,
  match: Match<Table>,
  more = 'order by rowid',
  values: SqlValue[] = [],
) => selectSQL<Rows[Table]>(`select * from ${table} ${where(match)} ${more}`, [...valuesOf(match), ...values])

/** Rows with the same columns. They go in one statement, since each writes the whole database. */
export async function insertRows<Table extends TableName>(table: Table, ...rows: Fields<Table>[]) {
  if (!isStored()) await createTable()
  const columns = Object.keys(rows[0]!)
  const places = `(${columns.map(() => '?').join(', ')})`
  return executeSQL(
    `insert into ${table} (${columns.join(', ')}) values ${rows.map(() => places).join(', ')}`,
    rows.flatMap(valuesOf),
  )
}

export const updateRows = <Table extends TableName>(
  table: Table,
  match: Match<Table>,
  changes: Fields<Table>,
  more = '',
) => {
  const places = Object.keys(changes).map((column) => `${column} = ?`)
  return executeSQL(`update ${table} set ${places.join(', ')} ${where(match)} ${more}`, [
    ...valuesOf(changes),
    ...valuesOf(match),
  ])
}

export const deleteRows = <Table extends TableName>(table: Table, match: Match<Table>) =>
  executeSQL(`delete from ${table} ${where(match)}`, valuesOf(match))

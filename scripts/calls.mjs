// Prints the calls that the app sends and the local service doesn't answer, and fails when there is one.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { prepare } from './lib/machine.mjs'

prepare()
const { withModules } = await import('./lib/load.mjs')

/** The tables and the declarations of calls name a path without sending it. */
const sends = (file) => /\.(ts|vue)$/.test(file) && !/^config|(\.test|[cC]alls)\.ts$/.test(file)
const sources = readdirSync('src', { recursive: true }).filter(sends)
const sentKeys = new Set(sources.flatMap((file) => keysIn(readFileSync(join('src', file), 'utf8'))))

/** A key that stands apart from its group, as in `(isNew ? api.A : api.B).KEY`, may be of any group that stands so. */
function keysIn(text) {
  const whole = text.match(/\bapi(?:Extra)?\.\w+\.\w+/g) ?? []
  const groups = text.match(/\bapi(?:Extra)?\.\w+\b(?!\.)/g) ?? []
  const keys = text.match(/(?<!\w\.)\b[A-Z][A-Z\d_]+\b/g) ?? []
  return [...whole, ...groups.flatMap((group) => keys.map((key) => `${group}.${key}`))]
}

const files = ['/src/config/api.ts', '/service/server/router.ts', '/service/protocol/params.ts']
await withModules(files, ({ api, apiExtra }, { isAnswered }, { tidy }) => {
  const rowsOf = (table, name) =>
    typeof table === 'string'
      ? [{ name, path: tidy(table) }]
      : Object.entries(table).flatMap(([key, below]) => rowsOf(below, `${name}.${key}`))
  const rows = [...rowsOf(api, 'api'), ...rowsOf(apiExtra, 'apiExtra')]
  const count = (some) => new Set(some.map(({ path }) => path)).size
  const sent = rows.filter(({ name }) => sentKeys.has(name))
  const open = sent.filter(({ path }) => !isAnswered(path))

  for (const { name, path } of open) console.log(`${name.padEnd(44)} ${path}`)
  console.log(
    `${count(sent)} paths are sent, ${count(open)} of them unanswered; no page sends ${count(rows) - count(sent)}`,
  )
  if (open.length) process.exitCode = 1
})

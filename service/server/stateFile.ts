import { appendFileSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { config, ownHosts } from '@/config'
import type { World } from '../world/world'

/** What of a world outlives a restart. */
export type Kept = Pick<World, 'rows' | 'clockShift'>

type Rows = World['rows'][string]

/** So many rows gave way to these, from one place on. */
type Change = [from: number, gone: number, come: Rows]

interface Changes {
  rows: Record<string, Change>
  clockShift: number
}

/** What a state file holds, to compare the world with. */
export interface Saved {
  /** Copies, by their kind. */
  rows: Map<string, Rows>
  clockShift: number
  /** Characters of the whole world when it was last written, and of the changes since. */
  size: number
  added: number
}

/** The changes may take this much more than the world, before it is written anew. */
const LEEWAY = 1_000_000

const hosts = [...ownHosts, ...Object.values(config.vendorHosts)]

/** The first line holds a whole world, each further one what changed. A line that was cut off was never confirmed. */
export function readState(file: string): Kept {
  const [first = '', ...later] = withOwnHosts(readFileSync(file, 'utf8')).split('\n')
  const { rows, clockShift } = JSON.parse(first) as Kept
  const kept = { rows, clockShift }
  for (const line of later) {
    const changes = parsed(line)
    if (!changes) break
    kept.clockShift = changes.clockShift
    for (const [kind, [from, gone, come]] of Object.entries(changes.rows))
      (kept.rows[kind] ??= []).splice(from, gone, ...come)
  }
  return kept
}

/** Rows name their pictures by the hosts of the build that wrote them; one for other hosts has them at its own. */
function withOwnHosts(text: string) {
  const [, list = '[]'] = /^{"hosts":(\[.*?\])/.exec(text) ?? []
  const former = JSON.parse(list) as string[]
  return text.replace(/https:\/\/[^/?"\\\s]+/g, (host) => hosts[former.indexOf(host)] ?? host)
}

function parsed(line: string) {
  try {
    return JSON.parse(line) as Changes
  } catch {
    return null
  }
}

/** Writes the whole world, in place of what the file held. */
export function writeState(file: string, { rows, clockShift }: Kept): Saved {
  const text = lineOf({ hosts, rows, clockShift })
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(`${file}.new`, text)
  renameSync(`${file}.new`, file)
  return { rows: new Map(Object.entries(copyOf(rows))), clockShift, size: text.length, added: 0 }
}

/** Adds what has changed in these kinds of rows. */
export function addChanges(file: string, saved: Saved, { rows, clockShift }: Kept, kinds: Iterable<string>): Saved {
  if (saved.added > saved.size + LEEWAY) return writeState(file, { rows, clockShift })

  const changes: Changes = { rows: {}, clockShift }
  for (const kind of kinds) {
    const copies = saved.rows.get(kind) ?? []
    const change = changeOf(copies, rows[kind] ?? [])
    if (!change) continue
    changes.rows[kind] = change
    const [from, gone, come] = change
    saved.rows.set(kind, copies.toSpliced(from, gone, ...copyOf(come)))
  }
  if (!Object.keys(changes.rows).length && clockShift === saved.clockShift) return saved

  const line = lineOf(changes)
  appendFileSync(file, line)
  return { ...saved, clockShift, added: saved.added + line.length }
}

const lineOf = (content: (Kept & { hosts: string[] }) | Changes) => `${JSON.stringify(content)}\n`

function changeOf(before: Rows, now: Rows): Change | undefined {
  const shorter = Math.min(before.length, now.length)
  let from = 0
  while (from < shorter && isSame(before[from], now[from])) from++
  let alike = 0
  while (alike < shorter - from && isSame(before.at(-1 - alike), now.at(-1 - alike))) alike++
  const gone = before.length - alike - from
  const come = now.slice(from, now.length - alike)
  return gone || come.length ? [from, gone, come] : undefined
}

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

/** To compare with a copy is far quicker than to write all rows as text each time. */
function isSame(one: unknown, other: unknown): boolean {
  if (!isRecord(one) || !isRecord(other)) return Object.is(one, other)
  const names = Object.keys(one)
  return (
    names.length === Object.keys(other).length && names.every((name) => name in other && isSame(one[name], other[name]))
  )
}

function copyOf<Value>(value: Value): Value {
  if (Array.isArray(value)) return Array.from(value, copyOf) as Value
  if (!isRecord(value)) return value
  const copy: Record<string, unknown> = { ...value }
  for (const name of Object.keys(copy)) if (isRecord(copy[name])) copy[name] = copyOf(copy[name])
  return copy as Value
}

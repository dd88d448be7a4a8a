// @vitest-environment node
import { expect, test } from 'vitest'
import { tidy } from '../protocol/params'

/**
 * Loads the modules themselves, so that their default tables can be read; files added later are
 * found without a change here.
 */
const files = import.meta.glob<{ default: object }>(['../{calls,web}/**/*.ts', '!../**/*.test.ts'], { eager: true })
const seats = import.meta.glob<{ default: object }>(['../seats/*.ts', '!../**/*.test.ts'], { eager: true })

test.each([
  ['call', files],
  ['advertisement place', seats],
])('no %s is answered by two files, of which one would silently win', (_kind, tables) => {
  const owners = new Map<string, string[]>()
  for (const [file, { default: table }] of Object.entries(tables)) {
    // `tidy` comes first, so two spellings of one path count as the same key.
    for (const key of Object.keys(table).map(tidy)) owners.set(key, [...(owners.get(key) ?? []), file])
  }
  // Leaves the doubled keys with their files, which a failure then prints.
  expect([...owners].filter(([, each]) => each.length > 1)).toEqual([])
})

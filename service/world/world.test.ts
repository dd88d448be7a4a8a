// @vitest-environment node
import { expect, test } from 'vitest'
import { DAY } from './time'
import { records, World } from './world'

test('after a restart, rows have what they had, and no id of another', () => {
  const letters = records<{ id: number; reply?: string }>('letters', () => [
    { id: 1, reply: 'yes' },
    { id: 2, reply: 'no' },
  ])
  const world = new World('before')
  letters(world).byId(1)!.reply = undefined
  // This row gets id 3 and is removed at once. The next one must get 4, since 3 may still be named
  // somewhere.
  const { id } = letters(world).add({})
  letters(world).remove((letter) => letter.id === id)
  expect(letters(world).add({}).id).toBe(id + 1)

  // JSON turns the records into plain arrays and drops the undefined reply. The new world must
  // wrap those arrays again instead of seeding, or 'yes' would come back.
  const restarted = Object.assign(new World('after'), { rows: JSON.parse(JSON.stringify(world.rows)) as World['rows'] })
  expect([...letters(restarted)]).toEqual([{ id: 1 }, { id: 2, reply: 'no' }, { id: id + 1 }])
})

test('what was done before the world began keeps its date, however late somebody first asks for it', () => {
  const letters = records('earlier letters', (world) => [{ id: 1, time: world.day(-1) }])
  const notes = records('earlier notes', (world) => [{ id: 1, time: world.day(-1) }])
  const world = new World('begun')
  const [letter] = letters(world)
  world.clockShift += 10 * DAY
  // The notes are first read ten days later, yet are seeded with the clock set back to when the
  // letters were read.
  expect(notes(world)[0]).toEqual(letter)
})

// The name is the key under `world.rows`, so a second kind with the same name would be handed the
// rows of the first.
test('no two kinds of rows share a name', () => {
  const sources = import.meta.glob<string>(['/service/**/*.ts', '!/service/**/*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  })
  const names = Object.values(sources).flatMap((source) =>
    [...source.matchAll(/\brecords(?:<[^(]*>)?\(\s*'(\w+)'/g)].map(([, name]) => name),
  )
  // Shows that the pattern still finds names; with none found, the next check would pass for
  // nothing.
  expect(names).toContain('notes')
  expect(names.filter((name, at) => names.indexOf(name) < at)).toEqual([])
})

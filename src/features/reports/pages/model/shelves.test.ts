import { expect, test } from 'vitest'
import { shelvesOf, type Shelf } from './shelves'

interface Heading {
  name: string
  files: { title: string }[]
  children: Heading[]
}

const nested = (level: number): Heading[] =>
  level > 5 ? [] : [{ name: `heading ${level}`, files: [{ title: `file ${level}` }], children: nested(level + 1) }]

const rowsOf = <Item>(shelves: Shelf<Item>[]): Shelf<Item>[] =>
  shelves.flatMap((each) => [each, ...rowsOf(each.children)])

test('items stand before the headings beside them, four headings deep, each row under an id of its own', () => {
  const rows = rowsOf(shelvesOf(nested(1), ({ files }) => files))
  expect(rows.map(({ name }) => name)).toEqual([1, 2, 3, 4].flatMap((level) => [`heading ${level}`, `file ${level}`]))
  expect(new Set(rows.map(({ id }) => id)).size).toBe(rows.length)
})

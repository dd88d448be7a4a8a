// @vitest-environment node
import { expect, test } from 'vitest'
import type { Section } from '../bank/attempts/shiti'
import { banks, everyArea, shitisIn } from '../bank/papers/bank'
import { papersOf } from '../bank/papers/papers'
import { World } from '../world'
import { examRecords } from './examRecords'

const twice = (ids: number[]) => ids.filter((id, at) => ids.indexOf(id) !== at)

test('no two questions, knowledge points or papers go by the same id', () => {
  const world = new World('ids')
  const withChildren = (section: Section): Section[] => [section, ...section.children.flatMap(withChildren)]
  expect(twice(everyArea.flatMap(withChildren).map(({ id }) => id))).toEqual([])
  expect(twice(everyArea.flatMap(shitisIn).map(({ id }) => id))).toEqual([])
  expect(twice(banks.flatMap(({ path }) => papersOf(world, path)).map(({ id }) => id))).toEqual([])
})

test.each(examRecords)('$name has papers of every kind that its pages list', ({ path, isNewer }) => {
  const papers = papersOf(new World('papers'), path)
  const kinds = isNewer ? [60, 62, 63, 64, 10, 504, 508, 509] : [60, 62, 63, 64, 504, 508]
  expect(kinds.filter((kind) => !papers.some(({ paperType }) => paperType === kind))).toEqual([])
  expect(papers.filter(({ groups }) => !groups.length)).toEqual([])
})

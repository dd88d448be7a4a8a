import { expect, test } from 'vitest'
import { shitisWith } from './search'

test('finds the questions that name a word in their stem, then those that name it only in an option', () => {
  const stems = shitisWith('工作包', '1:103:163:').map(({ tigan }) => tigan.includes('工作包'))
  expect(stems[0]).toBe(true)
  expect(stems.at(-1)).toBe(false)
  expect(stems.lastIndexOf(true)).toBeLessThan(stems.indexOf(false))
})

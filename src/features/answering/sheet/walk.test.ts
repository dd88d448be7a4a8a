import { expect, it } from 'vitest'
import { step } from './walk'

// Two texts with their questions, and single ones around them.
const questions = [0, 7, 7, 8, 8, 0].map((cid) => ({ cid }))

it.each([
  ['enters a text at its first question', 0, 1, 1],
  ['leaves a text from any of its questions', 1, 1, 3],
  ['comes back to the beginning of a text', 5, -1, 3],
  ['goes past the rest of a text', 4, -1, 1],
  ['stays at the end', 5, 1, 5],
  ['stays at the beginning', 0, -1, 0],
] as const)('%s', (_, from, direction, to) => {
  expect(step(questions, from, direction, true)).toBe(to)
})

it('goes nowhere from a text that ends the paper, and one by one where texts are no groups', () => {
  expect(step(questions.slice(0, 5), 3, 1, true)).toBe(3)
  expect(step(questions, 1, 1, false)).toBe(2)
  expect(step(questions, 3, -1, false)).toBe(2)
})

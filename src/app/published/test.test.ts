/*
 * Runs two checks over values they must accept and values they must refuse. Misjudged values are
 * collected, so a failure prints them.
 */
import { expect, it } from 'vitest'
import { test } from './test'

it.each([
  ['isNumber', ['-3', '7.', '+.5', '1.5e+21', 1.5], ['1e+21', '1.5e-7', ' 1', '1,000', '', '.']],
  ['isEmpty', ['  \t ', 0, false, null, undefined, [], {}, Number.NaN], ['0', '\u3000', [0], { a: 0 }, () => 0]],
] as const)('%s', (name, right, wrong) => {
  expect(right.filter((value) => !test[name](value))).toEqual([])
  expect(wrong.filter((value) => test[name](value))).toEqual([])
})

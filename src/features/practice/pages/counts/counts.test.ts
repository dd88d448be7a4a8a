import { expect, it } from 'vitest'
import { ALL, CUSTOM, runCount } from './counts'

const invalid = { refusal: '请输入有效的做题数量' }

it.each([
  [3, '7', 18, { num: 15 }],
  [ALL, '', 18, { num: 18 }],
  [CUSTOM, '18', 18, { num: 18 }],
  [CUSTOM, '1.5', 18, { num: 1 }],
  [CUSTOM, '100', 18, { refusal: '最多可做18道题' }],
  [CUSTOM, '1', 0, { refusal: '最多可做0道题' }],
  [CUSTOM, '0.5', 18, invalid],
  [CUSTOM, '-3', 18, invalid],
  [CUSTOM, '', 18, invalid],
])('reads choice %i with "%s" typed, out of %i', (position, typed, allNumber, count) => {
  expect(runCount(position, typed, allNumber)).toEqual(count)
})

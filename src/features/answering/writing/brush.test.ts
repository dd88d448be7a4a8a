import { expect, it } from 'vitest'
import { brushTail, brushWidth } from './brush'

const origin = { x: 0, y: 0 }

it('draws a faster stroke thinner, down to a fifth', () => {
  expect([12, 96, 500].map((x) => brushWidth(origin, { x, y: 0 }, 10))).toEqual([9, 2, 2])
})

it('lets a stroke run out in its direction, unless its two directions cancel', () => {
  expect(brushTail(origin, { x: -3, y: 0 }, 10)).toEqual([
    { x: -5, y: 0, lineWidth: 9 },
    { x: -7, y: 0, lineWidth: 8 },
  ])
  expect(brushTail(origin, { x: -6, y: 6 }, 10)).toEqual([])
})

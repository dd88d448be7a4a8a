import { expect, it } from 'vitest'
import { productIdOf, rechargeTextOf } from './coinProducts'

it.each([
  ['example.quzo.ios', 'example.quzo.ios108'],
  ['example.kev.ios', 'example.kev.ios.108'],
  ['example.nuvra.ios', 'example.nuvra.ios_108'],
  ['example.bramel.ios', 'example.bramel.ios1.108'],
])('finds the number of coins again in the product id of %s', (packName, productId) => {
  expect(productIdOf(packName, 108)).toBe(productId)
  expect(rechargeTextOf(packName, productId)).toBe(`${packName}_108`)
})

it("counts no coins in another app's product", () => {
  expect(rechargeTextOf('example.quzo.ios', 'other108')).toBe('example.quzo.ios_0')
})

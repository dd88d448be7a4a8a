// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { rights } from '../courses/rights'
import { openAgreements } from '../learning/tutoring'
import { inboxOf } from '../people/messages'
import { cast } from '../people/people'
import { DAY } from '../time'
import { World } from '../world'
import { askDelay, paidOrderOf } from './orderRows'
import { placeOrder, sellable } from './orders'
import { settle } from './paying'
import { productOf } from './products'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 28, 10) }))
afterEach(() => vi.useRealTimers())

test('a class whose learner asks for a delay lasts longer, once, and staff say so', () => {
  const world = new World('test')
  const me = cast.enrolled
  const order = paidOrderOf(world, me, 5200)!
  const until = () =>
    rights(world, me)
      .find(({ skuId }) => skuId === 5200)!
      .until.slice(0, 10)
  const before = until()
  for (const _ of [1, 2]) askDelay(world, order, productOf(world, 5200)!)
  expect((Date.parse(until()) - Date.parse(before)) / DAY).toBe(90)

  vi.advanceTimersByTime(150_000)
  const told = inboxOf(world, me).filter(({ title }) => title === '延期已办理')
  expect(told.map(({ content }) => content)).toEqual([expect.stringContaining(until())])
})

test('a class that was bought again is signed for once', () => {
  const world = new World('test')
  const bought = [1, 2].map(() => {
    const order = placeOrder(world, cast.free, [sellable(world, cast.free, 5202)])
    settle(world, order, 'WeChat')
    vi.advanceTimersByTime(80 * DAY)
    const waiting = openAgreements(world, cast.free).map(({ ordId }) => ordId)
    vi.advanceTimersByTime(20 * DAY)
    return [order.id, ...waiting]
  })
  for (const [order, ...waiting] of bought) expect(waiting).toEqual([order])
})

/*
 * Puts sign-ins and mall exchanges through the call handlers and checks what they leave behind:
 * balances, runs of days, coupons and order stages. Each test gets a new world, so what one
 * learner spends in one test is there again in the next. Where time has to pass, a test moves
 * `world.clockShift` instead of waiting. Starting figures, such as 2360 beans for learner 1001,
 * come with the world, so changing them there upsets the sums here.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { api } from '@/config/api'
import coins from '../../calls/shop/coins'
import gold from '../../calls/shop/gold'
import { caller } from '../../server/testCalls'
import { addresses } from '../people/addresses'
import { learners } from '../people/people'
import { STAFF_DELAY } from '../staff'
import { DAY } from '../time'
import { World } from '../world'
import { beans } from './beans'
import { usableCoupons } from './coupons'
import { goodsFor } from './mall'

let world: World
/**
 * Reads `world` when called, so it must run inside a test, after `beforeEach` has set it.
 */
const as = (id: number) => caller(world, learners(world).byId(id)!, coins, gold)
const balanceOf = (id: number) => beans.balanceOf(world, { id })
beforeEach(() => void (world = new World('rewards')))

it('pays for one sign-in a day, and a missed day breaks the run', async () => {
  const call = as(1001)
  const account = async () => (await call(api.NewUser.MYACCOUNT, {})).model
  expect(await account()).toEqual({ surplusAmount: 150, signDay: 3 })
  await call(api.NewUser.SIGNIN, {})
  expect((await call(api.NewUser.SIGNIN, {})).resultCode).toBe('HAS_SIGNED')
  expect(await account()).toEqual({ surplusAmount: 155, signDay: 4 })

  // Turns "2025-03-01" into "2025-3-1", as calendars send it; the answer must still carry the
  // padded day.
  const unpadded = world.today.replaceAll('-0', '-')
  const marks = await call(api.NewUser.SIGNINCALENDER, { startDate: unpadded, endDate: unpadded })
  expect(marks.model).toEqual([{ date: world.today, sign: 'Y' }])

  // Two days on, a whole day has gone by without a sign-in, so the run falls from 4 to 0.
  world.clockShift = 2 * DAY
  expect(await account()).toMatchObject({ signDay: 0 })
})

it('offers no coupon to a phone on which none can be used', () => {
  // Only the market header differs; `_mAppStore_` in it is what `paysInCoins` looks for.
  const hasCoupon = (market: string) => goodsFor({ headers: { market } }).some(({ coupon }) => coupon)
  expect([hasCoupon('s1_mHUAWEI_v300'), hasCoupon('s1_mAppStore_v300')]).toEqual([true, false])
})

describe('an exchange in the mall', () => {
  it.each([
    ['out of stock', 1001, 6, '补货中'],
    ['above the level', 1001, 5, '黄金会员及以上可兑'],
    ['beyond the balance', 1002, 3, '澜岳豆余额不足'],
    ['of nothing', 1001, 404, '商品已下架'],
  ])('%s is refused and costs nothing', async (_, id, productId, resultMsg) => {
    const before = balanceOf(id)
    expect(await as(id)(api.NewCoin.EXCHANGE, { productId })).toMatchObject({ resultMsg })
    expect(balanceOf(id)).toBe(before)
  })

  it('needs an address, and gives the last piece to one learner', async () => {
    beans.credit(world, { id: 1002 }, 1000, '奖励')
    // Both learners send the same key, and 1002 sends it again after the refusal, so a refused try
    // must not use the key up.
    const take = async (id: number) =>
      (await as(id)(api.NewCoin.EXCHANGE, { productId: 4, requestKey: 'same' })).resultMsg
    expect(await take(1002)).toBe('请填写收货地址')
    addresses(world).add({
      learnerId: 1002,
      areaCode: '310104',
      addr: '一号',
      receiver: '周予安',
      phone: '13800000002',
    })
    // Both requests start before either is awaited. Learner 1002 ends at 800, below the 1000 just
    // credited, while 1001 keeps all 2360.
    await Promise.all([take(1002), take(1001)])
    expect([balanceOf(1002), balanceOf(1001)]).toEqual([800, 2360])
  })

  it('is made once for one key, and only up to the limit', async () => {
    const coupons = () => usableCoupons(world, learners(world).byId(1001)!).length
    const before = coupons()
    const codes = []
    // The repeated "a" answers SUCCESS without a second charge, so "a", "b" and "c" make three
    // exchanges at 300 each, 900 in all, and "d" goes over the limit.
    for (const requestKey of ['a', 'a', 'b', 'c', 'd'])
      codes.push((await as(1001)(api.NewCoin.EXCHANGE, { productId: 1, requestKey })).resultCode)
    expect(codes).toEqual(['SUCCESS', 'SUCCESS', 'SUCCESS', 'SUCCESS', 'CANNOT_EXCHANGE'])
    expect([balanceOf(1001), coupons()]).toEqual([2360 - 900, before + 3])
  })

  it('is posted by the clock, and the ledger adds up to the balance', async () => {
    const call = as(1001)
    await call(api.NewCoin.EXCHANGE, { productId: 2 })
    const stages = []
    for (const shift of [0, STAFF_DELAY, 3 * DAY]) {
      world.clockShift = shift
      const [order] = (await call(api.NewCoin.ORDERLIST, { pageNum: 1 })).model!.datas
      stages.push([order!.orderStatus, Boolean(order!.expressNo)])
    }
    expect(stages).toEqual([
      ['PENDING', false],
      ['SHIPPED', true],
      ['COMPLETED', true],
    ])
    // Compares a single page with the balance, so the learner's whole ledger must fit on page 1.
    const rows = (await call(api.NewCoin.COINDETAIL, { pageNum: 1 })).model!.datas
    expect(rows.reduce((sum, row) => sum + row.changeCoin, 0)).toBe(2360 - 880)
  })
})

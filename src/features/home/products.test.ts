import { expect, it } from 'vitest'
import { profile } from '@/kit/phone/device'
import { userCache } from '@/core/storage/userCache'
import type { Product } from '@/features/product/calls'
import { priceOf } from './products'

const course = { realPrice2Y: 99, virtualGoods: 'Y', canIosBuyFlag: 'Y', iosRealPrice: 8800, iosRealPrice2Y: 88 }

it.each([
  ['android', false, {}, '￥99'],
  ['android', false, { realPrice2Y: 0 }, '免费'],
  ['android', true, {}, '99澜岳币'],
  ['ios', false, {}, '88澜岳币'],
  ['ios', false, { canIosBuyFlag: 'N' }, ''],
  ['ios', false, { canIosBuyFlag: 'N', iosRealPrice: 0 }, '免费'],
  ['ios', false, { virtualGoods: 'N' }, '￥99'],
] as const)('prices a course on %s, in the review of the store %s, with %o: %s', (platform, isReview, more, price) => {
  profile.platform = platform
  userCache.setPageData('Login.AUDIT_STATUS', isReview)
  expect(priceOf({ ...course, ...more } as Product)).toBe(price)
})

import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { userCache } from '@/core/storage/userCache'
import { formatPrice, priceUnit } from './price'

it('writes prices as the learner pays them', () => {
  setActivePinia(createPinia())
  userCache.initCache()
  const prices = () => [formatPrice('0.00'), formatPrice(99), formatPrice(99, { place: 2 }), priceUnit()]
  expect(prices()).toEqual(['免费', '￥99', '99元', '￥'])
  userCache.setPageData('Login.AUDIT_STATUS', true)
  expect(prices()).toEqual(['免费', '99澜岳币', '99澜岳币', '澜岳币'])
  userCache.setPageData('Login.AUDIT_STATUS', null)
})

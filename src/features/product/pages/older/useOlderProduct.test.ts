import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useOlderProduct } from './useOlderProduct'

const post = vi.spyOn(request, 'post')
const timesCalled = (path: string) => post.mock.calls.filter(([called]) => called === path).length

/** Each lets one call for the product be answered. */
let held: (() => void)[]

beforeEach(() => {
  setActivePinia(createPinia())
  held = []
  post.mockReset().mockImplementation(async (path) => {
    const isProduct = path === api.Course.PRODUCT_DETAIL
    if (isProduct) await new Promise<void>((answer) => held.push(answer))
    return {
      resultCode: 'SUCCESS',
      resultMsg: '',
      model: isProduct ? { product: { name: '精讲班' }, productSku: { realPrice: 0 } } : null,
    }
  })
})

async function openProduct() {
  const page = usedInPage(useOlderProduct, 'sub/course/main/productInfo/productInfo?skuId=1')
  await flushPromises()
  return page
}

async function answer(call: number) {
  held[call]!()
  await flushPromises()
}

test('a load that another has overtaken leaves the page to it', async () => {
  const { used: product } = await openProduct()
  void product.reload()
  await flushPromises()

  await answer(0)
  expect(product.state.value).toBe('loading')
  await answer(1)
  expect(product.state.value).toBeUndefined()
  expect(timesCalled(api.Course.PRODUCT_CATALOG)).toBe(1)
})

test('a page that was left does not use up the day’s coupon offer', async () => {
  const { tell } = await openProduct()
  tell('unload')
  await answer(0)
  expect(timesCalled(api.Course.COUPON_COUPONLIST)).toBe(0)
})

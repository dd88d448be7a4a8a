import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { usedInPage } from '@/kit/pages/mountPage'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { ShownProduct } from '../useProduct'
import { useProductAccess } from './useProductAccess'

test.each([
  ['SUCCESS', '暂无数据'],
  ['fails', '网络出错了，请重试'],
])('who asks for advice and gets the answer %s reads "%s"', async (resultCode, text) => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '', model: null })
  const info = vi.spyOn(layer, 'info').mockReturnValue(undefined)
  const product = { query: {}, productSku: ref(null), isFree: ref(true), isBought: ref(false) }
  const page = { freeReceived: ref(false), weChat: ref(null), buy: vi.fn(), reload: vi.fn() }
  const { used } = usedInPage(
    () => useProductAccess(product as unknown as ShownProduct, page),
    'subView/course/main/productInfo/productInfo?skuId=1',
  )
  await used.consultAdviser()
  expect(info).toHaveBeenLastCalledWith(text)
})

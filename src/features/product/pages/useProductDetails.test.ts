import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useProductDetails } from './useProductDetails'

const models: Record<string, unknown> = {
  [api.NewCourse.PRODUCT_DETAIL]: { product: { name: '精讲班' }, appDetail: '<img>' },
  [api.NewCourse.PACKAGEFW]: [{ resourceBeanList: [] }],
  [api.NewCourse.PRODUCT_CATALOG]: [{ courseId: 1, name: '精讲' }],
}

test('the tabs stay as they were found first, and the learner where they are', async () => {
  setActivePinia(createPinia())
  const lost = new Set<string>([api.NewCourse.PACKAGEFW])
  vi.spyOn(request, 'post').mockImplementation(async (path) =>
    lost.has(path)
      ? { resultCode: 'fails', resultMsg: '', model: null }
      : { resultCode: 'SUCCESS', resultMsg: '', model: models[path] ?? null },
  )
  const { used } = usedInPage(useProductDetails, 'subView/course/main/productInfo/productInfo?skuId=1')
  await flushPromises()
  expect(used.contentTabs.value).toEqual(['课程简介', '课程目录'])
  used.currentTab.value = '课程简介'

  lost.clear()
  await used.loadProductData()
  expect(used.contentTabs.value).toEqual(['课程简介', '课程目录'])
  expect(used.currentTab.value).toBe('课程简介')
})

import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { mountPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import MyMaterials from './MyMaterials.vue'

it('finds the open folder as it was, after a look at another app', async () => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockImplementation(async () => {
    const model = [{ id: 1, name: '报班赠送资料', children: [{ id: 2, title: '速查卡片' }] }]
    return { resultCode: 'SUCCESS', resultMsg: '', model }
  })
  const { wrapper, turn } = mountPage(MyMaterials)
  await flushPromises()
  await wrapper.find('.catalog-tree button').trigger('click')
  turn(false)
  turn(true)
  await flushPromises()
  expect(wrapper.text()).toContain('速查卡片')
})

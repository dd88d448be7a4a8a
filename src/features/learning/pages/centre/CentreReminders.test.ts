import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { mountPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import CentreReminders from './CentreReminders.vue'

test.each([
  ['fails', false],
  ['SUCCESS', true],
])('a tapped invitation without a record, answered "%s", opens: %s', async (resultCode, opens) => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '', model: null })
  const { wrapper } = mountPage(CentreReminders)
  await wrapper.findComponent(CentreReminders).vm.invite()
  await wrapper.vm.$nextTick()
  expect(wrapper.text().includes('不再弹出')).toBe(opens)
})

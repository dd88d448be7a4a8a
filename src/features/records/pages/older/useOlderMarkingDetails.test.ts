import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useOlderMarkingDetails } from './useOlderMarkingDetails'

it('begins with the question of its first tab, though one before it was left open', async () => {
  const essay = { stType: '论文题', remarkState: 'Non' }
  const material = { stType: '材料题', remarkState: 'Passed' }
  const model = [{ data: [essay] }, { data: [material] }]
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model } as never)
  const { used } = usedInPage(useOlderMarkingDetails, 'correctInfo?testLogId=7')
  await flushPromises()
  expect([used.tabs.value.length, used.currentShit.value]).toEqual([1, material])
})

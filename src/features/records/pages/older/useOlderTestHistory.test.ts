import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layers } from '@/kit/ui/layers'
import { api } from '@/config/api'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import type { TestLogRow } from '../../olderCalls'
import { useOlderTestHistory } from './useOlderTestHistory'

vi.mock(import('@/kit/pages/page'), async (original) => {
  const actual = await original()
  return { ...actual, usePage: () => ({ ...actual.usePage(), isOnTop: () => true }) }
})

it('lets a paper be finished whose right has run out', async () => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockImplementation(async (path: string) => {
    const model = path === api.Exam.CHECK_ZUOTI ? { auth: 'N', key: '', skuId: 5200 } : null
    return { resultCode: 'SUCCESS', model } as never
  })
  const openAuto = vi.spyOn(route, 'openAuto').mockReturnValue()

  const record = { id: 50, dataId: 7, name: '押题卷', paperType: 'YaTi', testModel: 'Exam' } as TestLogRow
  const going = usedInPage(useOlderTestHistory).used.doPractice(record)
  const dialog = await vi.waitUntil(() => layers.at(-1))
  dialog.close('继续答题')
  await going
  expect(openAuto.mock.lastCall?.[0]).toContain('testLogId=50')
})

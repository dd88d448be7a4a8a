import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layers } from '@/kit/ui/layers'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { usePaperDetails } from './usePaperDetails'

vi.mock(import('@/kit/pages/page'), async (original) => {
  const actual = await original()
  return { ...actual, usePage: () => ({ ...actual.usePage(), isOnTop: () => true }) }
})

it.each([
  ['继续答题', api.NewExam.KEEP, 0],
  ['重新开始', api.NewExam.QUERYTEST, 1],
])('after the right to a begun paper has run out, "%s" ends with %s', async (answer, lastCall, refusals) => {
  setActivePinia(createPinia())
  const models: Record<string, unknown> = {
    [api.NewExam.EXAMDETAIL]: { id: 7, paperType: 63 },
    [api.NewExam.DOAUTH]: { auth: 'N', key: '' },
    [api.NewExam.QUERYTEST]: { paperLogId: 50 },
  }
  const post = vi
    .spyOn(request, 'post')
    .mockImplementation(async (path: string) => ({ resultCode: 'SUCCESS', model: models[path] }) as never)
  vi.spyOn(route, 'openAuto').mockReturnValue()
  const info = vi.spyOn(layer, 'info').mockReset().mockReturnValue()

  const { used } = usedInPage(usePaperDetails, '/page?paperId=7')
  await vi.waitUntil(() => used.paper.value)
  const starting = used.start('Exercise')
  await vi.waitUntil(() => layers.at(-1))
  layers.at(-1)!.close(answer)
  await starting
  expect(post.mock.lastCall![0]).toBe(lastCall)
  expect(info).toHaveBeenCalledTimes(refusals)
})

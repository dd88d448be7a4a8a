import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layers } from '@/kit/ui/layers'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useOlderPaperStart, type OlderItem } from './useOlderPaperStart'

vi.mock(import('@/kit/pages/page'), async (original) => {
  const actual = await original()
  return { ...actual, usePage: () => ({ ...actual.usePage(), isOnTop: () => true }) }
})

/** What the service answers; a path without a model fails. */
let models: Record<string, unknown>
const envelopeOf = (path: string) => ({ resultCode: models[path] ? 'SUCCESS' : 'fails', model: models[path] ?? null })

const post = vi.spyOn(request, 'post').mockImplementation(async (path: string) => envelopeOf(path) as never)
vi.spyOn(request, 'model').mockImplementation(async (path: string) => envelopeOf(path).model as never)
vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
const openAuto = vi.spyOn(route, 'openAuto').mockReturnValue()
const info = vi.spyOn(layer, 'info').mockReturnValue()

const paper: OlderItem = { id: 7, name: '真题 A&B', paperType: 'ZhenTi' }
const point: OlderItem = { id: 8, name: '风险', paperType: 'Section' }

async function tapDialog(answer: string) {
  const dialog = await vi.waitUntil(() => layers.find(({ props }) => JSON.stringify(props).includes(answer)))
  dialog.close(answer)
}

beforeEach(() => {
  vi.clearAllMocks()
  models = {
    [api.Exam.CHECK_ZUOTI]: { auth: 'Y', key: 'k', skuId: 0, stuClassifyId: '1:' },
    [api.Exam.LOAD_TEST_STATUS]: { dataId: 7, testLogId: 50, testModel: 'Exam' },
    [api.Exam.ZUOTI_STARTEXAM]: { testLogId: 51 },
    [api.Exam.ZUOTI_KEEP]: {},
    [api.Exam.SECTION_KEEP]: { data: 52 },
  }
})

it.each([
  ['an exam goes on as an exam', paper, ['继续答题'], { mode: '1', testLogId: '50', title: '真题 A&B' }],
  ['a paper begins afresh in the chosen mode', paper, ['重新开始', '测试模式'], { mode: '1', testLogId: '51' }],
  ['a knowledge point finds its own attempt', point, ['继续答题'], { mode: '2', testLogId: '52', sectionId: '52' }],
  ['a knowledge point begins afresh as an exercise', point, ['重新开始'], { mode: '2', sectionId: '51', tcId: '8' }],
])('%s', async (_, item, taps, query) => {
  const starting = usedInPage(useOlderPaperStart).used.practise(item)
  for (const tap of taps) await tapDialog(tap)
  await starting
  const opened = new URLSearchParams(openAuto.mock.lastCall![0].split('?')[1])
  expect(Object.fromEntries(opened)).toMatchObject(query)
})

it('starts nothing over an attempt that it could not ask about', async () => {
  delete models[api.Exam.LOAD_TEST_STATUS]
  await usedInPage(useOlderPaperStart).used.practise(paper)
  await vi.waitFor(() => expect(info).toHaveBeenCalled())
  expect(post).not.toHaveBeenCalledWith(api.Exam.ZUOTI_STARTEXAM, expect.anything())
})

it('says why an attempt that ended elsewhere cannot go on', async () => {
  post.mockImplementation(async (path: string) =>
    path === api.Exam.ZUOTI_KEEP ? ({ resultCode: 'EXAM_END', resultMsg: '试卷已提交' } as never) : envelopeOf(path),
  )
  await usedInPage(useOlderPaperStart).used.resume(paper, { testLogId: 50 })
  expect(info).toHaveBeenCalledWith('试卷已提交')
})

it('offers to enrol in place of a paper that is refused', async () => {
  models[api.Exam.CHECK_ZUOTI] = { auth: 'N', key: '', skuId: 5200 }
  await usedInPage(useOlderPaperStart).used.start(paper)
  expect(layers.at(-1)!.props).toMatchObject({ skuId: 5200 })
  expect(post).not.toHaveBeenCalledWith(api.Exam.ZUOTI_STARTEXAM, expect.anything())
})

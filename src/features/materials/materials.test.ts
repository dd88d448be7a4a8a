import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { ActConf, GoldMaterial } from './calls'
import { useMaterialActivity } from './materialActivityFlow'
import { groupIdOf } from './pages/group/groupLinks'
import { useGoldExchange } from './useGoldExchange'

vi.mock(import('@/kit/pages/page'), async (original) => {
  const actual = await original()
  return { ...actual, usePage: () => ({ ...actual.usePage(), isOnTop: () => true }) }
})

const doc = api.NewDoc
const post = vi.spyOn(request, 'post')
const open = vi.spyOn(route, 'openAuto')
const called = () => post.mock.calls.map(([path]) => path)

const serve = (models: Record<string, unknown>) =>
  post.mockImplementation(async (path) => ({ resultCode: 'SUCCESS', resultMsg: '', model: models[path] ?? null }))

beforeEach(() => {
  setActivePinia(createPinia())
  post.mockReset()
  open.mockReset().mockImplementation(() => {})
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
})
afterEach(() => void vi.useRealTimers())

it.each<[Partial<ActConf>, string, string[], string?]>([
  [{ hasReceive: 'Y', dataState: 'Offline' }, '', [], 'ownList'],
  [{ dataState: 'Offline' }, '', []],
  [{ actType: 'Other' }, '', [doc.DIRECTLYRECEIVE], 'ownList'],
  [{ actDef: 'Custom', actTitle: 'A&B' }, '', [], 'info?actTitle=A%26B&actConfId=1'],
  [{ actType: 'Collect' }, 'Finished', [doc.CONFDETAIL, doc.DETAIL, doc.RESRECEIVE]],
  [{ actType: 'Group' }, 'Finished', [doc.CONFDETAIL, doc.DETAIL, doc.STARTACT], '/zlxz/detail123.html?ver=3'],
  [{ actType: 'Share' }, '', [doc.CONFDETAIL, doc.STARTACT]],
])('runs a double tap on %o, last round "%s", once', async (fields, actState, calls, page) => {
  serve({
    [doc.CONFDETAIL]: { lastJoinActId: actState && 9 },
    [doc.DETAIL]: { actState },
    [doc.STARTACT]: { actId: 123 },
  })
  const { used: flow } = usedInPage(() => useMaterialActivity({ generation: 'newer', reload() {} }))
  const row = { actConfId: 1, actDef: 'General', ...fields } as ActConf
  await Promise.all([flow.goDetail(row), flow.goDetail(row)])

  expect(called()).toEqual(calls)
  expect(open.mock.calls.map(([target]) => target).join()).toMatch(page ?? /^$/)
  expect(flow.sharePop.isOpen).toBe(fields.actType === 'Share')
})

async function offered(price: number) {
  serve({ [doc.VERIFY_ACT_DOC]: 'N', [doc.MY_GOLD_ACCOUNT]: { surplusAmount: 80 } })
  const { used } = usedInPage(() => useGoldExchange({ generation: 'older', openDocument() {} }))
  await used.selectFile({ id: 1, price } as GoldMaterial)
  return used
}

it('sends one exchange for a double tap, and counts its success down to zero', async () => {
  const gold = await offered(80)
  vi.useFakeTimers()
  await Promise.all([gold.doExchange(), gold.doExchange()])
  expect(called().filter((path) => path === doc.GOLD_EXCHANGE)).toHaveLength(1)

  vi.advanceTimersByTime(5000)
  expect([gold.isSuccess.value, gold.limmitSeconds.value]).toEqual([true, 0])
  vi.advanceTimersByTime(1000)
  expect(gold.isSuccess.value).toBe(false)
})

it('opens on home what was paid for', async () => {
  const openDocument = vi.fn()
  const { used: gold } = usedInPage(() => useGoldExchange({ generation: 'newer', openDocument, opensAtOnce: true }))
  serve({ [doc.VERIFY_ACT_DOC]: 'N', [doc.MY_GOLD_ACCOUNT]: { surplusAmount: 80 } })
  await gold.selectFile({ id: 1, price: 80 } as GoldMaterial)
  post.mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: 'Y', extraDataMap: { url: 'one.pdf' } })
  await gold.doExchange()
  expect(openDocument).toHaveBeenCalledExactlyOnceWith('one.pdf')
  expect(gold.isSuccess.value).toBe(false)
})

it('leads to the gold centre when one piece is missing', async () => {
  await (await offered(81)).doExchange()
  await flushPromises()
  expect(called()).not.toContain(doc.GOLD_EXCHANGE)
  expect(open).toHaveBeenCalledWith('/sub/gold/tessaro/comm/score/score')
})

it.each([
  [{ scene: '12,from=a', id: '9' }, '12'],
  [{ scene: 'actId=12' }, '12'],
  [{ scene: '12' }, '0'],
  [{ id: '9' }, '9'],
])('finds the group in %o', (query, id) => expect(groupIdOf(query)).toBe(id))

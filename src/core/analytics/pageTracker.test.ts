import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import PageHost from '@/kit/pages/PageHost.vue'
import { installStack, navigateBack, openPage } from '@/kit/pages/stack'
import { markArrive } from '@/core/ads/adTrack'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { act, type TrackerEvent } from './act'
import { pageTracker } from './pageTracker'

const answer = { resultCode: 'SUCCESS', resultMsg: '', model: null }
const collected = vi.spyOn(request, 'postJson').mockResolvedValue(answer)
const logged = vi.spyOn(request, 'post').mockResolvedValue(answer)

/** Each event with the number of the visit that it belongs to. */
function told() {
  const events = collected.mock.calls.map(([, body]) => (body as unknown as { et: [TrackerEvent] }).et[0])
  const visits = [...new Set(events.map(({ tmpid }) => tmpid))]
  return events.map(({ tmpid, et, pc, ec }) => `${visits.indexOf(tmpid) + 1} ${et} ${pc} ${ec}`.trim())
}

beforeAll(async () => {
  setActivePinia(createPinia())
  userCache.initCache()
  userCache.setUserInfo({ token: 'SECRET', id: 7 })
  mount(PageHost)
  const pages = [{ path: 'home', tab: '首页' }, { path: 'a' }]
  await installStack({ pages, loadView: async () => ({ render: () => null }) })
  pageTracker.startInterceptor()
})

beforeEach(() => void vi.clearAllMocks())

it('reports for every visit of a page when it began and ended, and the ad that led there', async () => {
  pageTracker.showFirst()
  markArrive('NAD_1_2', '轮播')
  await openPage('/a')
  await navigateBack()
  const visits = [
    '1 PageView home',
    '1 PageLive home',
    '2 PageView a',
    '2 PageView a NAD_1_2',
    '2 PageLive a NAD_1_2',
    '3 PageView home',
  ]
  await expect.poll(told).toEqual(visits)
})

it('reports a change once when a tab body tells of it as well', async () => {
  const opening = openPage('/a')
  pageTracker.setPid('pageHide')
  await opening
  pageTracker.setPid('pageShow')
  await expect.poll(told).toEqual(['1 PageLive home', '2 PageView a'])
})

it('keeps a visit going while the app is in the background', async () => {
  pageTracker.setPid('pageHide')
  pageTracker.setPid('appHide')
  pageTracker.setPid('appShow')
  await navigateBack()
  await expect.poll(told).toEqual(['1 PageLive a', '1 PageView a', '1 PageLive a', '2 PageView home'])
})

it('tells where something was tapped, but no secret that led there', async () => {
  await openPage(`/a?id=1&vqtk=SECRET&url=${encodeURIComponent('https://m.quzo.example/?token=SECRET')}`)
  act.click({ key: 'EXAM_INDEX_TOP', title: '真题' })
  await expect.poll(() => logged).toHaveBeenCalled()
  const [[, params]] = logged.mock.calls as unknown as [[string, { log: string }]]
  const { en, kv } = JSON.parse(params.log.replace(/^\d+\|/, '')).et[0]
  expect(en).toBe('Click')
  expect(kv).toEqual({
    tid: '27',
    mid: '100553',
    mname: '首页-资料-真题',
    title: '真题',
    curl: `/a?id=1&url=${encodeURIComponent('https://m.quzo.example/')}`,
    purl: '/home',
  })
  expect(JSON.stringify(collected.mock.calls)).not.toContain('SECRET')
})

import { beforeEach, expect, it, vi } from 'vitest'
import { gensee } from '@/kit/video/liveRooms'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { OpenLiveCard } from '@/core/ports'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { liveHelper } from './liveHelper'

vi.mock('@/core/edition/generations', () => ({ isServedByNewer: () => true }))

let happened: string[]

const answering = (model: object | null, resultCode = 'SUCCESS') =>
  vi.spyOn(request, 'post').mockImplementation(async (path) => {
    if (path === api.Course.OPENLIVE_APPOINT_ADD) happened.push('booking')
    return { resultCode, resultMsg: '名额已满', model }
  })

beforeEach(() => {
  happened = []
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  vi.spyOn(userCache, 'getUserInfo').mockReturnValue({ id: 7, nickName: '小林' } as never)
  vi.spyOn(route, 'openAuto').mockImplementation((target) => void happened.push(target.replace(/.*\/|\?.*/g, '')))
  vi.spyOn(layer, 'info').mockImplementation((text) => void happened.push(text))
})

it.each<[OpenLiveCard['appointed'], OpenLiveCard['liveStatus'], string, string[]]>([
  ['Y', 'NOT_STARTED', 'SUCCESS', ['您已预约，敬请期待']],
  ['Y', 'LIVING', 'SUCCESS', ['class']],
  ['Y', 'FINISHED', 'SUCCESS', ['productInfo']],
  ['N', 'LIVING', 'SUCCESS', ['booking', 'adviser']],
  ['N', 'FINISHED', 'SUCCESS', ['booking', 'productInfo']],
  ['N', 'LIVING', 'FULL', ['booking', '名额已满']],
])('a card booked %s and %s, answered %s, leads to %j', async (appointed, liveStatus, resultCode, outcome) => {
  answering({ platform: 'Tencent' }, resultCode)
  await liveHelper.openLiveBtnClick({ skuId: 1, appointed, liveStatus }, () => happened.push('adviser'))
  expect(happened).toEqual(outcome)
})

it("hands a newer replay to the maker's plug-in with its ids as texts, and shows its failure", async () => {
  answering({ platform: 'Tencent', playbackNumber: 9, recordIdDTO: { recordId: 3, recordDetailId: 4 } })
  const show = vi
    .spyOn(gensee, 'show')
    .mockImplementation(async (_, report) => report({ isFull: '0', isSuccess: false, errMsg: '口令无效' }))
  await liveHelper.toPlayback({ courseId: 1, courseItemId: 2, resId: 9 })
  expect(show.mock.calls[0]![0]).toMatchObject({ isLive: false, userId: '7', viewLogId: '3', playbackNumber: '9' })
  expect(happened).toEqual(['口令无效'])
})

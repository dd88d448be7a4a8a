import { beforeEach, expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layer } from '@/core/messages/layer'
import { ports } from '@/core/ports'
import { request } from '@/core/requests/request'
import { useWeChat } from './useWeChat'

beforeEach(() => void vi.restoreAllMocks())

const onAir = { skuId: 5, liveStatus: 'LIVING' } as const

test.each([
  ['a tap', {}, 'fails', '网络出错了，请重试'],
  ['a tap', {}, 'SUCCESS', '暂无数据'],
  ['the booking of a class on air', onAir, 'fails', undefined],
])('%s that finds no adviser says so, or leads on', async (_from, card, resultCode, told) => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode, resultMsg: '', model: null })
  const info = vi.spyOn(layer, 'info').mockReturnValue()
  const enter = vi.spyOn(ports, 'goLivingPage').mockReturnValue()
  const { used } = usedInPage(() => useWeChat(() => ({ generation: 'newer', seatId: 1357, classifyId: '1:103:163:' })))

  await used.openQwMask(card)
  expect(used.isOpen.value).toBe(false)
  expect(info.mock.calls[0]?.[0]).toBe(told)
  expect(enter).toHaveBeenCalledTimes(told ? 0 : 1)
})

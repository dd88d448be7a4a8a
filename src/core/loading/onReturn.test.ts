import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { onReturn } from './onReturn'
import { expectSuccess } from './withLoading'

test.each([
  ['was refused, since it was done on another phone', 'ENDED', 1],
  ['got no answer', 'fails', 0],
  ['was taken', 'SUCCESS', 0],
])('a page renews itself after a tap that %s', async (_, resultCode, times) => {
  vi.spyOn(layer, 'info').mockImplementation(() => {})
  const load = vi.fn<() => void>()
  usedInPage(() => onReturn(load))
  await expectSuccess('', Promise.resolve({ resultCode, resultMsg: '', model: null } as Envelope))
  expect(load).toHaveBeenCalledTimes(times)
})

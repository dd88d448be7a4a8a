import { expect, test, vi } from 'vitest'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { expectSuccess } from './withLoading'

test.each([
  ['故事审核中，不能修改', '故事审核中，不能修改'],
  ['', '网络出错了，请重试'],
])('a refusal with the reason "%s" is told as "%s"', async (resultMsg, told) => {
  const info = vi.spyOn(layer, 'info').mockImplementation(() => {})
  const refusal = { resultCode: 'FAIL', resultMsg, model: null } as Envelope
  expect(await expectSuccess('', Promise.resolve(refusal))).toBeNull()
  expect(info).toHaveBeenLastCalledWith(told)
})

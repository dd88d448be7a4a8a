import { expect, test, vi } from 'vitest'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { expectHere, expectSuccess } from './withLoading'

const open = vi.hoisted(() => ({ pages: [{}] }))
vi.mock('@/kit/pages/stack', async (load) => ({ ...(await load<object>()), getCurrentPages: () => open.pages }))

test('a refusal is told, and leads no further', async () => {
  const info = vi.spyOn(layer, 'info').mockImplementation(() => {})
  const refusal = { resultCode: 'FAIL', resultMsg: '故事审核中，不能修改', model: null } as Envelope
  expect(await expectSuccess('', Promise.resolve(refusal))).toBeNull()
  expect(info).toHaveBeenLastCalledWith('故事审核中，不能修改')
})

test('an answer that comes after the learner has left leads nowhere', async () => {
  const answer = { resultCode: 'SUCCESS', model: 1 } as Envelope
  expect(await expectHere('', Promise.resolve(answer))).toBe(answer)
  const late = expectHere('', Promise.resolve(answer))
  open.pages = [{}]
  expect(await late).toBeNull()
})

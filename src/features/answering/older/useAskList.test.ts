import { beforeEach, expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import type { AskItem } from './askItem'
import { useAskList } from './useAskList'

const calls: { stIds: string; answer: (isWell?: boolean) => void }[] = []

vi.spyOn(request, 'model').mockImplementation(
  (_: string, sent) =>
    new Promise((resolve) => {
      const { stIds } = sent as { stIds: string }
      const bodies = Object.fromEntries(stIds.split(',').map((id) => [id, { id }]))
      calls.push({ stIds, answer: (isWell = true) => resolve(isWell ? bodies : null) })
    }) as never,
)

function paperOf(length: number) {
  const near: number[] = []
  const list = useAskList(({ stId }) => near.push(stId))
  list.askList.value = Array.from({ length }, (_, at) => ({ stId: at + 1, analysis: {} }) as AskItem)
  return { ...list, near }
}

beforeEach(() => void (calls.length = 0))

it('asks for the bodies around a question, and for one that was reached during the call when that ends', async () => {
  const { updateDatas, cAsk, near } = paperOf(10)
  const opening = updateDatas(0)
  expect(near).toEqual([1, 2, 10])
  await updateDatas(10)
  expect(calls.map(({ stIds }) => stIds)).toEqual(['1,2,3,4,5,6,7,8,9'])

  calls[0]!.answer()
  await vi.waitUntil(() => calls[1])
  expect(calls[1]!.stIds).toBe('10')
  calls[1]!.answer()
  await opening
  expect(cAsk.value!.info).toBeDefined()
})

it('leaves a failed call to the learner, and stops at the ends of the paper', async () => {
  const { updateDatas, moveBy, isLoad } = paperOf(1)
  const opening = updateDatas(1)
  calls[0]!.answer(false)
  await opening
  expect([calls.length, isLoad.value, moveBy(1), moveBy(-1)]).toEqual([1, false, false, false])
})

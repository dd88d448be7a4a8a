import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useCollections } from './useCollections'

test('a section that was left without a question is offered no longer, and all others show', async () => {
  setActivePinia(createPinia())
  let collected = ['1:', '2:']
  vi.spyOn(request, 'post').mockImplementation((async (path: string, { sectionPath }: { sectionPath: string }) => {
    const tree = collected.map((each) => ({ id: parseInt(each), name: each, sectionPath: each }))
    const datas = collected.filter((each) => !sectionPath || each === sectionPath).map((stId) => ({ stId }))
    const model = path === api.NewExam.ZSDTIAOJIAN ? tree : { datas, totalPages: 1 }
    return { resultCode: 'SUCCESS', resultMsg: '', model }
  }) as never)
  const { used, turn } = usedInPage(useCollections)
  const shown = () => [
    used.outer.value.length,
    used.outerIndex.value,
    used.questions.list.value.map(({ stId }) => stId),
  ]
  await expect.poll(shown).toEqual([3, 0, ['1:', '2:']])
  used.chooseOuter(1)
  await expect.poll(shown).toEqual([3, 1, ['1:']])
  turn(false)
  collected = ['2:']
  turn(true)
  await expect.poll(shown).toEqual([2, 0, ['2:']])
})

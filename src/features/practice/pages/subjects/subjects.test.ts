import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { ref, shallowRef } from 'vue'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { chosenExam } from '@/core/exam/chosenExam'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { gridOf } from './dragGrid'
import { useDragSort } from './useDragSort'
import { useSubjectEditor } from './useSubjectEditor'

const subjects = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ id: at + 1, name: `科目${at + 1}`, classifyId: `2:${at + 1}:` }))

describe('the grid', () => {
  const grid = gridOf({ width: 343, columnNum: 3, columnSpace: 7.5, rowHeight: 45, rowSpace: 15.5 })
  afterEach(() => vi.useRealTimers())

  it.each([
    ['forwards', 0, grid.placeOf(3), [2, 3, 4, 1, 5]],
    ['backwards', 3, grid.placeOf(0), [4, 1, 2, 3, 5]],
    ['between two rows', 0, { x: 120, y: 30 }, [1, 2, 3, 4, 5]],
  ])('sorts a cell that is dropped %s, once the finger has rested', (_, from, to, order) => {
    vi.useFakeTimers()
    const list = shallowRef(subjects(5))
    const { take, carry, drop, getSortedIdArr } = usedInPage(() => useDragSort(list, ref(grid))).used
    take(list.value[from]!, grid.placeOf(from))
    carry(grid.placeOf(1))
    vi.advanceTimersByTime(99)
    carry(to)
    drop()
    vi.advanceTimersByTime(100)
    expect(getSortedIdArr()).toEqual(order)
  })
})

describe('the editor', () => {
  const info = vi.spyOn(layer, 'info').mockImplementation(() => {})
  const post = vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'FAIL', resultMsg: '服务繁忙', model: null })
  const back = vi.spyOn(route, 'back').mockImplementation(() => {})

  async function open(own: number | null, stored = 3) {
    setActivePinia(createPinia())
    post.mockClear()
    vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
    chosenExam.change({ id: 2, classifyId: '2:', tClassList: subjects(stored) }, 1)
    vi.spyOn(request, 'get').mockImplementation(async (path: string) => {
      const count = path === api.Exam.ALL_SUBJECTS ? 15 : own
      return { resultCode: '', resultMsg: '', model: count === null ? null : subjects(count) }
    })
    const { used } = usedInPage(useSubjectEditor)
    await flushPromises()
    return used
  }

  it('shows twelve of too many, and adds none beyond ten', async () => {
    const { mySubList, searchList, addSub } = await open(15)
    addSub(searchList.value[0]!)
    expect([mySubList.value.length, searchList.value.length]).toEqual([12, 3])
    expect(info).toHaveBeenLastCalledWith('最多只能添加10个')
  })

  it('keeps the chosen class at its new place, and says so when the service refused it', async () => {
    const { subSubject, save } = await open(null)
    subSubject(0)
    await save()
    expect(info).toHaveBeenLastCalledWith('服务繁忙')
    expect(userCache.getExamClass()).toMatchObject({ cIndex: 0, tclassId: '2:2:', tClassList: subjects(3).slice(1) })
    expect(back).toHaveBeenCalled()
  })

  it('offers what is left of the subjects once they can be had, beside what was changed meanwhile', async () => {
    const { mySubList, searchList, offerState, load, subSubject } = await open(3)
    const get = vi.mocked(request.get)
    const answers = get.getMockImplementation()!
    get.mockResolvedValue({ resultCode: 'fails', resultMsg: '', model: null })
    await load()
    expect([searchList.value.length, offerState.value]).toEqual([12, 'failed'])

    subSubject(0)
    get.mockImplementation(answers)
    await load()
    expect([mySubList.value.length, searchList.value.length, offerState.value]).toEqual([2, 13, undefined])
  })

  it('never sends an empty choice', async () => {
    await (await open(null, 0)).save()
    expect(post).not.toHaveBeenCalledWith(api.Exam.SAVE_SUBJECTS, expect.anything())
  })
})

import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { createApp, nextTick } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { useCommStore } from './comm'
import { persistence } from './persistence'
import { useSubjectStore } from './subject'
import { useUserStore } from './user'

/** Starts the app's stores anew, as a launch does. */
function launch() {
  const pinia = createPinia().use(persistence)
  createApp({}).use(pinia)
  setActivePinia(pinia)
}

const saved = (id: string) => JSON.parse(getStorageSync(id) as string)

beforeEach(() => {
  localStorage.clear()
  launch()
})

describe('a store', () => {
  it('survives a restart, whichever way it was changed', async () => {
    useCommStore().setExamFontSize(20)
    useCommStore().getUserData().network.isOptimizeOn = true
    await nextTick()
    launch()
    expect(useCommStore().userSetData).toMatchObject({ examFontSize: 20, network: { isOptimizeOn: true } })
  })

  it('saves a change made in the turn that restored it', async () => {
    setStorageSync('comm', JSON.stringify({ userSetData: { examFontSize: 20 } }))
    useCommStore().setExamFontSize(24)
    await nextTick()
    expect(saved('comm').userSetData.examFontSize).toBe(24)
  })

  it('keeps the defaults of what an older version did not store', () => {
    setStorageSync('comm', JSON.stringify({ userSetData: { network: { isOptimizeOn: true }, actConfIds: [7] } }))
    const { network, actConfIds, examFontSize } = useCommStore().userSetData
    expect([network.isOptimizeOn, network.isPhoneLogin, actConfIds, examFontSize]).toEqual([true, true, [7], 16])
  })

  it('reads a record as well as text, and starts afresh from neither', () => {
    setStorageSync('subject', { subjectArr: ['1:103:'], subjectExam: { classifyId: '1:103:163:' } })
    expect(useSubjectStore().subjectArr).toEqual(['1:103:'])
    launch()
    setStorageSync('subject', '{broken')
    expect(useSubjectStore().subjectArr).toHaveLength(13)
  })
})

describe('two tabs', () => {
  /** What the browser tells this tab when another one has written. */
  function otherTabSaves(id: string, fields: object) {
    setStorageSync(id, JSON.stringify({ ...saved(id), ...fields }))
    dispatchEvent(new Event('storage'))
  }

  it('write their own fields only, and take over those of the other', async () => {
    const comm = useCommStore()
    comm.setExamFontSize(20)
    await nextTick()
    setStorageSync('comm', JSON.stringify({ ...saved('comm'), fileData: { title: 'theirs' } }))
    comm.setExamFontSize(24)
    await nextTick()
    expect(saved('comm')).toMatchObject({ fileData: { title: 'theirs' }, userSetData: { examFontSize: 24 } })

    otherTabSaves('comm', { userSetData: { examFontSize: 28 } })
    expect(comm.fileData).toEqual({ title: 'theirs' })
    expect([comm.examFontSize, comm.userSetData.network.isPhoneLogin]).toEqual([28, true])
  })

  it('drop what the other has emptied', async () => {
    const user = useUserStore()
    user.setUserInfo({ token: 'mine', nickName: '林晚晴' })
    await nextTick()
    otherTabSaves('user', { userInfo: {} })
    expect(user.userInfo.nickName).toBeUndefined()
  })
})

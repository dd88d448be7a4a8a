import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { setStorageSync } from '@/kit/data/storage'
import { launchApp } from '@/kit/phone/app'
import { sqlHelper } from '@/core/database/sqlHelper'
import { userCache } from '@/core/storage/userCache'
import { persistence, readRecord } from '@/core/stores/persistence'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import * as courseExpire from '@/features/course/courseExpire'
import { watchLogs } from '@/features/player/logs/sending'
import { startLifeCycle } from './lifeCycle'
import '@/features/account/loginHelper' // the app loads it when the rush of its start is over, which may be after the test

vi.mock(import('@/kit/phone/app'), async (load) => ({ ...(await load()), closeSplash: async () => {} }))

startLifeCycle()

const exam = { classifyId: '1:103:163:', subjectPath: '1:103:163:' }

async function start(subjectExam: object) {
  localStorage.clear()
  setStorageSync('USER_CASH', { USER_INFO: { token: 'mine', id: 7 } })
  setStorageSync('subject', JSON.stringify({ subjectArr: ['1:103:'], subjectExam }))
  setStorageSync('user', JSON.stringify({ userInfo: { token: 'mine' } }))
  const pinia = createPinia().use(persistence)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  useSubjectStore()
  useUserStore()
  await launchApp()
  await nextTick()
}

beforeEach(() => void vi.spyOn(watchLogs, 'uploadWaiting').mockReturnValue())

it('forgets an exam that an older release left incomplete for good, and the login with it', async () => {
  await start({ classifyId: '1:103:163:' })
  expect(userCache.isLoginSync()).toBe(false)
  expect([useSubjectStore().subjectExam, useUserStore().userInfo]).toEqual([{}, {}])
  expect(readRecord('subject')).toMatchObject({ subjectExam: {} })
  expect(watchLogs.uploadWaiting).not.toHaveBeenCalled()
})

it('keeps the login of a learner who has chosen no exam yet', async () => {
  await start({})
  expect(userCache.isLoginSync()).toBe(true)
})

it('keeps a complete one, and learns until when downloaded courses may be watched', async () => {
  await sqlHelper.initDB()
  for (const courseId of [1, 2, 3, 4])
    await sqlHelper.saveDownCourse({ courseId, userId: 7, name: 'c', expireDate: '5' })
  vi.spyOn(courseExpire, 'getCourseExpire').mockResolvedValue([
    { courseId: 1, expireTime: '2027-01-31 12:00:00' },
    { courseId: 2, expireTime: '' },
    { courseId: 3, expireTime: '待定' },
  ])
  await start(exam)
  expect(useSubjectStore().subjectExam).toEqual(exam)
  expect(watchLogs.uploadWaiting).toHaveBeenCalled()
  const noon = String(new Date(2027, 0, 31, 12).getTime())
  const expireDates = async () => (await sqlHelper.getDownCourses(7))?.map(({ expireDate }) => expireDate)
  await expect.poll(expireDates).toEqual([noon, '', '5', '5'])
})

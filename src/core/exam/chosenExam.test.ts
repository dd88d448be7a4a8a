import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, onTestFinished } from 'vitest'
import { createApp, nextTick } from 'vue'
import { removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { config } from '@/config'
import { userCache } from '@/core/storage/userCache'
import { isFromOtherTab, persistence } from '@/core/stores/persistence'
import { useSubjectStore } from '@/core/stores/subject'
import { chosenExam } from './chosenExam'
import { classHelper } from './classHelper'
import type { ExamChoice, TikuClass } from './examChoice'
import { subjectHelper } from './subjectHelper'

const tikuClass = (id: number, classifyId: string): TikuClass => ({
  id,
  classifyId,
  examClassifyId: '1:109:',
  name: String(id),
  subjectCode: '',
})
const classes = [tikuClass(1, '1:109:1:'), tikuClass(2, '1:109:2:')]
const choice = (classifyId: string): ExamChoice => ({
  id: 1,
  name: '',
  classifyId,
  examClassifyId: classifyId,
  subjectPath: classifyId,
})

/** Starts the app with what the phone has kept. */
function launch() {
  const pinia = createPinia().use(persistence)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  userCache.initCache()
  chosenExam.restore()
}

/** What somebody learns who reads this copy. */
function told({ classifyId, subjectPath, subjectCode, isBankExam, tClassList = [] }: Partial<ExamChoice>) {
  const classes = typeof tClassList === 'string' ? JSON.parse(tClassList) : tClassList
  return { classifyId, subjectPath, subjectCode, isBankExam, classes }
}

/** The exam that both copies tell of. */
function chosen() {
  const exam = told(userCache.getExamClass() ?? {})
  expect(told(useSubjectStore().subjectExam)).toEqual(exam)
  return exam.classifyId
}

beforeEach(() => {
  localStorage.clear()
  launch()
})

it('follows the subject that was chosen of an exam with subjects, and drops them with the exam', () => {
  chosenExam.change({ ...choice('1:109:2:'), tClassList: JSON.stringify(classes) }, 0, true)
  expect(userCache.getExamClass()).toMatchObject({ tclassId: '1:109:2:', cIndex: 1, tClassList: classes })

  chosenExam.change(choice('1:103:163:'), 0, true)
  expect(userCache.getExamClass()).toMatchObject({ tclassId: '1:103:163:', cIndex: 0, tClassList: [] })
})

it('is the same in the cache and in the store, whichever way it is changed', () => {
  subjectHelper.saveBankExam(classes[1]!, JSON.stringify(classes))
  expect(chosen()).toBe('1:109:2:')
  subjectHelper.saveExamBasic('1:103:163:', '')
  expect(chosen()).toBe('1:103:163:')
  expect(useSubjectStore().subjectExam.isBankExam).toBeUndefined()
  chosenExam.setClasses(classes, 1)
  expect(chosen()).toBe('1:103:163:')
  chosenExam.chooseClass(0)
  expect(chosen()).toBe('1:103:163:')
  chosenExam.forget()
  expect(chosen()).toBeUndefined()
})

it('tells the course pages of the edition with schools which subjects are chosen now', () => {
  const { appCode } = config.appInfo
  onTestFinished(() => void (config.appInfo.appCode = appCode))
  config.appInfo.appCode = 'NUVRA'
  const kept = () => [userCache.getStorageSync('Course.MAIN_SCHOOL_SELECT') || []].flat().map((each) => each.classifyId)
  void classHelper.cacheClass('2:405:')
  expect([chosen(), kept()]).toEqual(['2:405:', ['2:405:518:', '2:405:511:']])
  chosenExam.setClasses([tikuClass(521, '2:405:521:')])
  expect(kept()).toEqual(['2:405:521:'])
  chosenExam.choose(choice('1:103:163:'))
  expect(kept()).toEqual([])
})

describe('after a restart', () => {
  beforeEach(async () => {
    chosenExam.choose({ ...choice('1:103:163:'), tClassList: classes })
    await nextTick()
  })

  it.each([
    ['both were kept', () => {}],
    ['the store was lost', () => removeStorageSync('subject')],
    ['the record was lost', () => removeStorageSync('USER_CASH.EXAM_CLASS')],
    ['the store kept a former choice', () => setStorageSync('subject', { subjectExam: choice('1:103:164:') })],
  ])('is the same in both, though %s', (_what, damage) => {
    damage()
    launch()
    expect(chosen()).toBe('1:103:163:')
  })
})

it('survives a record that gets damaged while the app runs', () => {
  chosenExam.choose(choice('1:103:163:'))
  setStorageSync('USER_CASH.EXAM_CLASS', [null])
  dispatchEvent(new Event('visibilitychange'))
  dispatchEvent(new Event('storage'))
  expect(chosen()).toBe('1:103:163:')
})

it('is that of the other tab as soon as this one hears of it, whatever the stores have kept', () => {
  chosenExam.choose(choice('1:103:163:'))
  let isHeard = false
  useSubjectStore().$subscribe(() => (isHeard = isFromOtherTab()), { flush: 'sync' })
  setStorageSync('USER_CASH.EXAM_CLASS', { ...userCache.getExamClass(), ...choice('1:103:164:') })
  dispatchEvent(new Event('storage'))
  expect(chosen()).toBe('1:103:164:')
  expect(isHeard).toBe(true)
})

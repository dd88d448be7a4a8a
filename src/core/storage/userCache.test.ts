import { beforeEach, expect, it } from 'vitest'
import { installApp, profile } from '@/kit/phone/device'
import type { TikuClass } from '@/core/exam/examChoice'
import { UserCache } from './userCache'

const tikuClass = (id: number, classifyId: string): TikuClass => ({
  id,
  classifyId,
  examClassifyId: '1:109:',
  name: String(id),
  subjectCode: '',
})
const classes = [tikuClass(1, '1:109:1:'), tikuClass(2, '1:109:2:')]
const choice = (classifyId: string) => ({
  id: 1,
  name: '',
  classifyId,
  examClassifyId: classifyId,
  subjectPath: classifyId,
})

beforeEach(() => localStorage.clear())

it('follows the subject that was chosen of an exam with subjects, and drops them with the exam', () => {
  const cache = new UserCache()
  cache.setExamClass({ ...choice('1:109:2:'), tClassList: JSON.stringify(classes) }, 0, true)
  expect(cache.getExamClass()).toMatchObject({ tclassId: '1:109:2:', cIndex: 1, tClassList: classes })

  cache.setExamClass(choice('1:103:163:'), 0, true)
  expect(cache.getExamClass()).toMatchObject({ tclassId: '1:103:163:', cIndex: 0, tClassList: [] })
})

it('asks again for the sales channel once the phone has another system', () => {
  const channels = { android: 'huawei', ios: 'ios', harmonyos: 'harmony' }
  installApp({ channel: channels })
  for (const platform of ['ios', 'android', 'harmonyos'] as const) {
    profile.platform = platform
    const cache = new UserCache()
    cache.initCache()
    expect(cache.getCache('DEVICE_INFO')?.channel).toBe(channels[platform])
    expect(cache.getAppInfo().version.channel).toBe(channels[platform])
  }
})

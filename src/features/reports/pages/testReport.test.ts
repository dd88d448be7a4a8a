import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import type { UserLevel } from '@/core/storage/learner'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import type { ReportQuestion } from '../calls'
import { useAdvisers } from './useAdvisers'
import { useTestReport } from './useTestReport'

const post = vi.spyOn(request, 'post')
const toUrl = vi.spyOn(route, 'toUrl')
const info = vi.spyOn(layer, 'info')
const asked = () => post.mock.calls.map(([path, params]) => [path, params])

let answers: Record<string, object>
beforeEach(() => {
  setActivePinia(createPinia())
  answers = {}
  post
    .mockReset()
    .mockImplementation((path) => Promise.resolve({ resultCode: 'SUCCESS', resultMsg: '', model: answers[path] }))
  toUrl.mockReset()
  info.mockReset()
})

const open = (query: string) => usedInPage(useTestReport, `subView/exam/main/testReport/testReport?${query}`)

const question = (right: ReportQuestion['right'], worked: 'Y' | 'N' = 'Y') => ({ stId: 1, right, worked, marked: 'N' })
const card = (...xiaotiList: object[]) => JSON.stringify([{ tigan: '一、单选题', xiaotiList }])

it.each([
  ['N', card(question('N')), '暂无错题哦'],
  ['Y', card(question('Y'), question('Y')), '恭喜全答对了，暂无错题哦'],
  ['Y', card(question('Y'), question('', 'N')), undefined],
])('explains errors only where there are any (%s, %s)', async (showErrBtn, scantronInfo, message) => {
  answers[api.NewExam.PAPERLOGREPORT] = { showErrBtn, scantronInfo, scoreChart: 'broken' }
  const { used: report } = open('id=7')
  await flushPromises()
  report.openErrors()
  expect(info.mock.calls).toEqual(message ? [[message]] : [])
  expect(toUrl).toHaveBeenCalledTimes(message ? 0 : 1)
})

it('asks for the contest only where there is one, then anew when pulled down, and for the report only without a trend', async () => {
  answers[api.NewExam.PAPERLOGREPORT] = { dataId: 12, scoreChart: '[{"date":"5/16","score":77}]' }
  open('id=7&actId=0')
  await flushPromises()
  expect(asked()).toEqual([[api.NewExam.PAPERLOGREPORT, { id: '7' }]])

  post.mockClear()
  const { tell, used: report } = open('id=7&actId=3')
  await flushPromises()
  expect(asked()).toEqual([
    [api.NewExam.PAPERLOGREPORT, { id: '7' }],
    [api.NewMock.ACTREPORT, { actId: 3, paperLogId: '7' }],
    [api.NewMock.MYRANK, { actId: 3, paperId: 12 }],
  ])
  expect(report.trend.value).toEqual([])

  post.mockClear()
  tell('pullDownRefresh')
  await flushPromises()
  expect(asked()).toEqual([[api.NewMock.ACTREPORT, { actId: 3, paperLogId: '7' }]])
})

it.each<[UserLevel, isOffered: boolean, comesByItself: boolean]>([
  ['L0', true, true],
  ['L1', true, false],
  ['L2', false, false],
])('offers an adviser to those who have none (%s, %s, %s)', async (level, isOffered, comesByItself) => {
  vi.useFakeTimers()
  useSubjectStore().setSubjectExam({ subjectPath: '1:103:163:' })
  useUserStore().userAuth = { value: level }
  answers[api.NewComm.LOAD_CONTENT] = { tmplType: 'Text', content: [{ text: '打卡' }] }
  const popups = { weChat: { openQwMask: vi.fn() }, invitation: { open: vi.fn() } }
  const { used: advisers } = usedInPage(() => useAdvisers(() => popups))
  await vi.advanceTimersByTimeAsync(500)
  vi.useRealTimers()
  expect(Boolean(advisers.groupOffer.value)).toBe(isOffered)
  expect(advisers.plannerShown.value).toBe(comesByItself)
})

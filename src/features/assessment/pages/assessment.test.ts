import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api, apiExtra } from '@/config/api'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import type { EstimatePaper, PassAnalysis } from '../calls'
import { sumOf } from './assessment'
import { faultOf } from './scoring/useScoring'
import { stageOf } from './useAssessmentHome'
import { factsOf, usePassComparison, verdictOf } from './usePassComparison'
import { useSchoolChoice } from './useSchoolChoice'

const paper = (...facts: (keyof EstimatePaper)[]) => Object.fromEntries(facts.map((fact) => [fact, 'Y'])) as never
const done = paper('hasRes', 'hasEstimate', 'estimateFinished')

test.each([
  ['none', done, undefined],
  ['notBooked', paper('subscribe'), paper()],
  ['booked', paper('subscribe'), paper('subscribe')],
  ['open', paper('hasRes', 'hasEstimate'), paper()],
  ['oneFinished', paper(), done],
  ['finished', done, done],
])('the home knows the stage "%s"', (stage, composite, english) => {
  expect(stageOf(composite, english)).toBe(stage)
})

test.each([
  [['', 'abc', '3.', '.5', '+2'], /格式不合规/],
  [['7.5'], /最高分数/],
  [['05', '5', '4.5', '-2'], /^$/],
])('typed scores %j out of 5', (texts, fault) => {
  for (const text of texts) expect(faultOf(text, 5)).toMatch(fault)
})

test('a total has no trailing digits, and counts what is missing as nothing', () => {
  expect(sumOf([0.1, '0.2', undefined, 'undefined'])).toBe(0.3)
})

test('a comparison with gaps shows dashes, and ignores a tip without a conclusion', () => {
  const analysis: PassAnalysis = {
    zsYear: 2026,
    zsMap: { 2026: { totalScore: 170, zhScore: 84, foreignScore: 42, enrollmentNum: 0 } },
    schoolLinesName: '',
    passPossibility: 'M',
  }
  expect(factsOf(null, analysis).map(([, value]) => value)).toEqual(['-', '-', '170/84/42', '-', '-'])
  expect(verdictOf([{ title: 'M', popList: [{ val: '加油' }] }], analysis)).toMatchObject({
    conclusion: '未知',
    rateNum: 90,
  })
})

test('a comparison without its tips gives no verdict, and keeps the rest', async () => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockImplementation(async (path) => ({
    resultCode: path === api.Comm.LOAD_CONTENT ? 'fails' : 'SUCCESS',
    resultMsg: '',
    model: null,
  }))
  const { used } = usedInPage(usePassComparison, 'sub/assessScore/main/compare/compare')
  await expect.poll(() => used.state.value).toBeUndefined()
  expect(used.verdict.value).toBeUndefined()
})

test.each(['125100', '2:338:1:'])(
  'a major saved as %s is searched by its code and saved by its class',
  async (saved) => {
    const models: Record<string, unknown> = {
      [apiExtra.User.SELECTORS]: { projectList: [{ text: '工商管理', value: '125100', classifyId: '2:338:1:' }] },
      [apiExtra.User.ESTIMATE_ZEXIAO_LOAD]: { schoolId: 7, classifyId: saved, learnWay: 'PartTime', areaCode: 0 },
    }
    const post = vi
      .spyOn(request, 'post')
      .mockImplementation(async (path) => ({ resultCode: 'SUCCESS', resultMsg: '', model: models[path] }) as never)
    const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
    const { used: choice } = usedInPage(() => useSchoolChoice({ asksArea: true }))

    await choice.load()
    choice.selectSchool()
    await choice.save()

    expect(toUrl.mock.lastCall![0]).toContain('?zxCode=125100&')
    expect(post.mock.lastCall![1]).toMatchObject({ classifyId: '2:338:1:', schoolId: 7 })
  },
)

import { expect, test } from 'vitest'
import { examNamed } from '../../exams/examRecords'
import { wayTo } from './bank'
import { shitisWith } from './search'

test('finds the questions that name a word in their stem, then those that name it only in an option', () => {
  const stems = shitisWith('工作包', '1:103:163:').map(({ tigan }) => tigan.includes('工作包'))
  expect(stems[0]).toBe(true)
  expect(stems.at(-1)).toBe(false)
  expect(stems.lastIndexOf(true)).toBeLessThan(stems.indexOf(false))
})

test('finds the questions on a point of that name before the rest of a chapter that shares it', () => {
  const points = shitisWith('元数据', examNamed('CDGA-数据治理工程师').path).map((shiti) => wayTo(shiti).at(-1)!.name)
  expect(points[0]).toBe('架构与元数据')
  expect(points.indexOf('数据建模')).toBeGreaterThan(points.lastIndexOf('架构与元数据'))
})

test('finds the drills, which differ in their figures only, after all other questions', () => {
  const drills = shitisWith('沟通', examNamed('QUZO').path).map((shiti) => wayTo(shiti)[0]!.name === '计算训练')
  expect(drills.lastIndexOf(false)).toBeGreaterThan(0)
  expect(drills.indexOf(true)).toBeGreaterThan(drills.lastIndexOf(false))
})

test.each([
  ['QUZO', '粉刷完成24小时', '粉刷完成 24 小时'],
  ['QUZO', '常见风险.应当首先查阅什么?', '常见风险。应当首先查阅什么？'],
  ['PgMP', '一家电商要推出当日达', '推出“当日达”'],
  ['QUZO', 'wbs', '工作分解结构'],
  ['管理类联考', '提价25％', '提价 25%'],
  ['同等学力申硕', "I'm so sorry", 'I’m so sorry'],
] as const)('%s: finds what is typed in another way than it is printed: %s', (name, typed, printed) => {
  expect(shitisWith(typed, examNamed(name).path)[0]?.tigan).toContain(printed)
})

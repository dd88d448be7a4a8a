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

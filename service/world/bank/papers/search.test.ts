/*
 * Checks that a question comes first in the search although its blanks, stops or quotation marks
 * are typed in another way than printed.
 */
import { expect, test } from 'vitest'
import { examNamed } from '../../exams/examRecords'
import { shitisWith } from './search'

test.each([
  ['QUZO', '粉刷完成24小时', '粉刷完成 24 小时'],
  ['QUZO', '常见风险.应当首先查阅什么?', '常见风险。应当首先查阅什么？'],
  ['PgMP', '一家电商要推出当日达', '推出“当日达”'],
  ['同等学力申硕', "I'm so sorry", 'I’m so sorry'],
] as const)('%s: finds what is typed in another way than it is printed: %s', (name, typed, printed) => {
  expect(shitisWith(typed, examNamed(name).path)[0]?.tigan).toContain(printed)
})

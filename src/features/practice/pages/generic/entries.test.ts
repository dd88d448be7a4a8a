import { expect, test } from 'vitest'
import type { BankFlags } from '../../olderCalls'
import { kindsOf, listOf, recordsWith } from './entries'

const papers: BankFlags = { zhenTi: 'Y', dailyPractice: 'Y', analog: 'N' }

test.each<[string, BankFlags, string | undefined, string[]]>([
  ['1:109:301:', { ...papers, section: 'Y' }, '知识点练习', ['每日一练', '历年真题', '知识点练习']],
  ['1:109:301:', papers, '历年真题', ['每日一练', '历年真题']],
  ['1:2488:7:', papers, '试卷练习', ['每日一练', '试卷练习']],
  ['1:103:165:', papers, '每日一练', ['每日一练', '历年真题']],
  ['1:103:163:', { zhenTi: 'Y' }, undefined, ['历年真题']],
])('exam %s with %j lists %s', (exam, flags, title, entries) => {
  expect(listOf(flags, exam)?.title).toBe(title)
  expect(kindsOf(flags, exam).map(({ name }) => name)).toEqual(entries)
})

test('a count of none is told apart from one that is unknown', () => {
  const numbers = recordsWith([0, undefined, 7]).map(({ number }) => number)
  expect(numbers.slice(0, 4)).toEqual([0, '-', 7, undefined])
})

import { expect, it } from 'vitest'
import { ref } from 'vue'
import { useCustomPractice } from './useCustomPractice'

const chapters = (...counts: number[]) =>
  ref(counts.map((sectionTotalNum, id) => ({ id, name: '', classifyId: '', sectionTotalNum, children: [] })))

it.each([
  [5, ['全部']],
  [7, ['5', '全部']],
  [100, ['5', '10', '20', '50', '全部']],
  [101, ['5', '10', '20', '50', '100', '全部']],
])('offers counts below the %i errors in scope', (count, options) => {
  expect(useCustomPractice(chapters(count)).options.value).toEqual(options)
})

it('never asks for more questions than the chosen chapters hold', () => {
  const { scope, chosenIds, selected, num } = useCustomPractice(chapters(8, 30))
  scope.value = 'chosen'
  chosenIds.value = [0, 1]
  selected.value = '20'
  expect(num.value).toBe(20)
  chosenIds.value = [0]
  expect([selected.value, num.value]).toEqual(['全部', 8])
})

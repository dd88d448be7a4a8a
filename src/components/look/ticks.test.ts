import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import HalfDial from './HalfDial.vue'
import QuestionRule from './QuestionRule.vue'
import { dial, miniRule, questionRule, reach, scaleRule, type Stroke, type Tick } from './ticks'
import UCircle from './UCircle.vue'

const counted = (strokes: Stroke[]) =>
  Object.fromEntries(strokes.map(({ d, stroke }) => [stroke, d.split('M').length - 1]))
const ofColour = (strokes: Stroke[], name: string) => strokes.find(({ stroke }) => stroke === `var(--${name})`)?.d

it('lets right answers rise and wrong ones hang, and starts a new row when one is full', () => {
  const ticks: Tick[] = [{ state: 'right' }, { state: 'wrong' }, { state: 'open' }, { state: 'right', marked: true }]
  const strokes = questionRule(ticks, { pitch: 8, height: 9, width: 2, perRow: 3, rowHeight: 40 })

  expect(ofColour(strokes, 'right')).toBe('M0 -1V-8M0 39V32')
  expect(ofColour(strokes, 'wrong')).toBe('M8 1V8')
  expect(ofColour(strokes, 'rest')).toBe('M16 -0.5V0.5')
  expect(ofColour(strokes, 'mark')).toBe('M0 26.5V26.5')
})

it('never tells during an exam what is right', () => {
  const ticks: Tick[] = [{ state: 'right' }, { state: 'wrong' }, { state: 'open' }]
  const rule = mount(QuestionRule, { props: { ticks, current: 1, exam: true } })

  expect(rule.html()).not.toMatch(/right|wrong/)
  expect(rule.findAll('path')).toHaveLength(2)
})

it.each([
  [0, 0],
  [50, 20],
  [100, 40],
  [130, 40],
  [-5, 0],
])('a figure of %d reaches tick %d of 41', (value, tick) => {
  expect(reach(value, 41)).toBe(tick)
})

it('lights no tick of a dial or a rate for nothing, and all for everything', () => {
  const shape = { count: 41, radius: 66, long: 13, short: 6, width: 2 }

  expect(counted(dial(shape, -1))).toEqual({ 'var(--rest)': 41 })
  expect(ofColour(dial(shape, 40), 'rest')).toBeUndefined()
  expect(counted(miniRule(0, 15))).toEqual({ 'var(--rest)': 15 })
  expect(counted(miniRule(100, 15))).toEqual({ 'var(--main)': 15 })
})

it('shows the target of a scale even where the needle stands', () => {
  expect(ofColour(scaleRule(318, 80, 80), 'ink')).toBeDefined()
  expect(ofColour(scaleRule(318, 80), 'ink')).toBeUndefined()
})

it('fills a dial at once for those who want less motion', () => {
  window.matchMedia = () => ({ matches: true }) as MediaQueryList
  const halfDial = mount(HalfDial, { props: { value: 100 } })

  expect(halfDial.findAll('path').map((path) => path.attributes('stroke'))).not.toContain('var(--rest)')
})

it.each([
  [66.67, '67%'],
  [0, '0%'],
  [800, '100%'],
])('tells when a ring has reached %d', (percent, reached) => {
  window.matchMedia = () => ({ matches: true }) as MediaQueryList
  const ring = mount(UCircle, { props: { percent } })

  expect(ring.emitted('end')).toEqual([[{ percent: reached }]])
})

/*
 * Checks how the options A to D are drawn under four ways of reading a paper. A table row gives a
 * reading, the question's fields that differ from the defaults, and the chosen keys. `look` builds
 * the question, asks `optionState` about one key after the other, and the four states are compared
 * in that order.
 */
import { expect, it } from 'vitest'
import type { PaperQuestion } from '../sheet/sheet'
import { optionState, type Reading } from './questionOptions'

const exam: Reading = { testModel: 'Exam', viewType: '', isAutoShow: true }
const exercise: Reading = { ...exam, testModel: 'Exercise' }
const silent: Reading = { ...exercise, isAutoShow: false }
const review: Reading = { ...exam, viewType: 'allAnaly' }

/** What the learner sees of the options A to D after choosing some of them. */
function look(reading: Reading, question: Partial<PaperQuestion>, chosen: string) {
  // The row's own fields are spread last, so they win over these defaults. D is excluded
  // throughout: it comes out as 'struck' until the analysis shows, and as '' from then on.
  const whole = { shitiType: 0, answer: 'B', myAnswer: '', excludeMap: { D: true }, ...question } as PaperQuestion
  return ['A', 'B', 'C', 'D'].map((key) =>
    optionState(whole, { key, value: '', ischeck: chosen.includes(key) }, reading),
  )
}

it.each([
  ['an exam tells nothing but the choice', exam, { myAnswer: 'A' }, 'A', ['chosen', '', '', 'struck']],
  ['an exercise judges at once', exercise, { myAnswer: 'A' }, 'A', ['wrong', 'right', '', '']],
  ['a right choice waits for the service', exercise, { falseAnswer: 'B' }, 'B', ['', '', '', 'struck']],
  ['an exercise can keep silent', silent, { myAnswer: 'A' }, 'A', ['chosen', '', '', 'struck']],
  ['until the learner asks', silent, { myAnswer: 'A', isParse: true }, 'A', ['wrong', 'right', '', '']],
  [
    'a missed option is right, not chosen',
    review,
    { shitiType: 1, answer: 'B,C', myAnswer: 'A,B' },
    'AB',
    ['wrong', 'right', 'right', ''],
  ],
  [
    'several can be chosen before they are handed in',
    exercise,
    { shitiType: 1 },
    'AC',
    ['chosen', '', 'chosen', 'struck'],
  ],
] as const)('%s', (_, reading, question, chosen, expected) => {
  expect(look(reading, question, chosen)).toEqual(expected)
})

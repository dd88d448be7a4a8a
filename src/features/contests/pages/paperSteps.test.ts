import { expect, test } from 'vitest'
import type { MockPaper } from '../calls'
import { hasJointButton, jointStep, mainStep } from './paperSteps'

const paper = (fields: Partial<MockPaper>) => fields as MockPaper

test.each([
  [{ status: 'book' }, { to: 'signUp' }],
  [{ status: 'exam' }, { to: 'paper' }],
  [
    { status: 'exam', paperLogId: 7 },
    { to: 'attempt', paperLogId: 7 },
  ],
  [
    { status: 'correct', paperLogId: 7 },
    { to: 'report', paperLogId: 7 },
  ],
  [{ status: 'study', paperLogId: 7 }, { to: 'paper' }],
  [{ status: 'wait' }, undefined],
  [{ status: 'end' }, undefined],
] as const)('the main button of %o leads to %o', (fields, step) => {
  expect(mainStep(paper(fields))).toEqual(step)
})

test.each([
  [{ status: 'exam', jointStatus: 'continue', jointPaperLogId: 8 }, false, { to: 'attempt', paperLogId: 8 }],
  [{ status: 'viewResult', jointStatus: 'continue' }, true, { to: 'secondPaper' }],
  [
    { status: 'study', paperLogId: 7, jointStatus: 'viewResult', jointPaperLogId: 8 },
    true,
    { to: 'report', paperLogId: 8 },
  ],
  [{ status: 'exam', jointStatus: 'correct' }, true, undefined],
  [{ status: 'viewResult' }, false, undefined],
] as const)('the joint button of %o: shown %s, leads to %o', (fields, isShown, step) => {
  expect([hasJointButton(paper(fields)), jointStep(paper(fields))]).toEqual([isShown, step])
})

// @vitest-environment node
import { expect, test } from 'vitest'
import { World } from '../world'
import { mainExam } from './examRecords'
import { daysToExam } from './examTerms'

test.each([
  ['2027-03-19T23:50', 1],
  ['2027-03-20T07:30', 0],
  ['2027-03-21T00:10', 90],
])('at %s the exam is %i days away', (moment, days) => {
  const world = new World('test')
  world.clockShift = new Date(moment).getTime() - Date.now()
  expect(daysToExam(world, mainExam.path)).toBe(days)
})

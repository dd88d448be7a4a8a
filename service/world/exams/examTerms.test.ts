// @vitest-environment node
import { expect, test } from 'vitest'
import { World } from '../world'
import { bankingExam, mainExam } from './examRecords'
import { daysToExam, examDay } from './examTerms'

test.each([
  ['2027-03-19T23:50', 1],
  ['2027-03-20T07:30', 0],
  ['2027-03-21T00:10', 90],
])('at %s the exam is %i days away', (moment, days) => {
  const world = new World('test')
  world.clockShift = new Date(moment).getTime() - Date.now()
  expect(daysToExam(world, mainExam.path)).toBe(days)
})

test('the banking exam is held in June and October', () => {
  const days = ['2027-01-01', '2027-06-20', '2027-10-17'].map((from) => examDay(bankingExam.path, from))
  expect(days).toEqual(['2027-06-19', '2027-10-16', '2028-06-17'])
})

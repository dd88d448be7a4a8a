// @vitest-environment node
import { expect, test } from 'vitest'
import { examRecords } from '../exams/examRecords'
import { World } from '../world'
import { openClasses } from './openSchedule'

test.each(examRecords)('$name has an open class today or soon', ({ path }) => {
  const world = new World('test')
  // Lectures come from contests, so they can't stand in for a class.
  const own = openClasses(world).filter(({ classifyId, isLecture }) => classifyId === path && !isLecture)
  // Days are compared as text, and one is enough.
  expect(own.some(({ day }) => day >= world.today)).toBe(true)
})

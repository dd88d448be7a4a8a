// @vitest-environment node
import { expect, test } from 'vitest'
import { examRecords } from '../exams/examRecords'
import { World } from '../world'
import { openClasses } from './openSchedule'

test.each(examRecords)('$name has an open class to come, and one that can be watched again', ({ path }) => {
  const world = new World('test')
  const days = openClasses(world)
    .filter(({ classifyId, isLecture }) => classifyId === path && !isLecture)
    .map(({ day }) => day)
  expect(days.some((day) => day > world.today)).toBe(true)
  expect(days.some((day) => day < world.today)).toBe(true)
})

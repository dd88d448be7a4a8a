// @vitest-environment node
import { expect, test } from 'vitest'
import { contests } from '../contests/contests'
import { examRecords } from '../exams/examRecords'
import { cast, learners } from '../people/people'
import { DAY, timeText } from '../time'
import { beginningOf, World } from '../world'
import { courseOf, livePlans, ownLives } from './courses'
import { liveCourseOf } from './examCourses'
import { openClasses } from './openSchedule'

test.each(examRecords)('$name has an open class to come, and one that can be watched again', ({ path }) => {
  const world = new World('test')
  const days = openClasses(world)
    .filter(({ classifyId, isLecture }) => classifyId === path && !isLecture)
    .map(({ day }) => day)
  expect(days.some((day) => day > world.today)).toBe(true)
  expect(days.some((day) => day < world.today)).toBe(true)
})

test.each(examRecords.filter(({ isNewer }) => isNewer))(
  '$name explains its two daily contests by two films',
  ({ path }) => {
    const lectures = openClasses(new World('test'))
      .filter(
        ({ classifyId, isLecture, from }) => classifyId === path && isLecture && ['13:30', '17:30'].includes(from),
      )
      .map(({ day, film }) => `${day} ${film}`)
    expect(lectures.length).toBeGreaterThan(1)
    expect(new Set(lectures).size).toBe(lectures.length)
  },
)

interface Held {
  name: string
  exam: string
  from: string
  to: string
  teacherId?: number
  /** Whoever comes may as well watch the replay. */
  isOptional?: boolean
}

/** What takes place today, but for what lasts all day and the two contests that wait for whoever looks. */
function heldToday(world: World): Held[] {
  const open = openClasses(world).map((each) => ({ ...each, exam: each.classifyId, isOptional: !each.isLecture }))
  const classes = livePlans(world).map((plan) => ({ ...plan, exam: courseOf(world, plan.courseId)!.classifyId }))
  const sat = contests(world)
    .filter(({ isRound, type }) => isRound || type === 'monthlyExam')
    .map(({ title, examPath, start, end }) => {
      const [day, from] = timeText(new Date(start)).split(' ') as [string, string]
      return { name: title, exam: examPath, day, from: from.slice(0, 5), to: timeText(new Date(end)).slice(11, 16) }
    })
  const ownClasses = classes.filter(({ courseId }) => !courseOf(world, courseId)!.name.startsWith('公开课'))
  return [...open, ...ownClasses, ...sat].filter(({ day, from }) => day === world.today && from !== '00:00')
}

test('nobody who teaches or learns for an exam has to be in two places', () => {
  const world = new World('test')
  const clashes: string[] = []
  // Three weeks, in which all classes take place, with a first of the month that is a Sunday.
  for (let day = 0; day < 21; day++) {
    world.clockShift = new Date('2027-07-26T05:10').getTime() + day * DAY - Date.now()
    beginningOf(world)
    const today = heldToday(world)
    today.forEach((one, at) => {
      for (const other of today.slice(at + 1)) {
        const isAtOnce = one.exam === other.exam && one.from <= other.to && other.from <= one.to
        const hasOneTeacher = one.teacherId && one.teacherId === other.teacherId
        if (isAtOnce && (hasOneTeacher || !(one.isOptional || other.isOptional)))
          clashes.push(`${world.today} ${one.from} ${one.name}, ${other.from} ${other.name}`)
      }
    })
  }
  expect(clashes).toEqual([])
})

test('who studies for two exams can go to the classes of both', () => {
  const world = new World('test')
  const lives = ownLives(world, learners(world).byId(cast.enrolled.id)!).filter(({ from }) => from !== '00:00')
  expect(new Set(lives.map(({ courseId }) => courseOf(world, courseId)!.classifyId)).size).toBeGreaterThan(1)
  const clashes = lives.filter(({ day, from }, at) => lives[at - 1]?.day === day && from <= lives[at - 1]!.to)
  expect(clashes.map(({ day, name }) => `${day} ${name}`)).toEqual([])
})

test('who goes on to the next exam of a family can go to the classes of both', () => {
  const plans = livePlans(new World('test'))
  const daysOf = (exam: { id: number }) =>
    plans.filter(({ courseId }) => courseId === liveCourseOf(exam)).map(({ day }) => day)
  const clashes = examRecords.flatMap((exam, at) => {
    const next = examRecords.slice(at + 1).find(({ family }) => family === exam.family)
    const days = next ? daysOf(next) : []
    return daysOf(exam).flatMap((day) => (days.includes(day) ? `${day} ${exam.name}, ${next!.name}` : []))
  })
  expect(clashes).toEqual([])
})

import { chapterTypes } from '@/config/kinds'
import { contestOf } from '../contests/contests'
import { nodeOf } from '../courses/catalog'
import { chaptersOf, courseOf, livePlanOf } from '../courses/courses'
import { liveCourseOf, recordedCourseOf } from '../courses/examCourses'
import type { Chapter } from '../courses/outline'
import { heldSince, rightToCourse } from '../courses/rights'
import { fixedDate } from '../cycles'
import { bankingExam, examRecords, mainExam, type ExamRecord } from '../exams/examRecords'
import { examDay } from '../exams/examTerms'
import { leadingExam } from '../exams/families'
import type { Learner } from '../people/people'
import { dayAfter, daysBetween, dayText } from '../time'
import { published, type World } from '../world'

/** A chapter that is set for a day: a lesson, a paper, a material, a test or a live class. */
export interface StudyTask {
  /** "2025-01-31". */
  day: string
  chapter: Chapter
}

/** Learners who go through the same courses at the same pace. */
export interface StudyClass {
  id: number
  name: string
  subjectPath: string
  courseIds: number[]
  /** Its learners have tutors and homework. */
  isCoached?: boolean
  firstDay: string
  tasks: StudyTask[]
}

/** A class that a learner is in, or once was. */
export interface OwnClass extends StudyClass {
  lastDay: string
}

interface Plan extends Pick<StudyClass, 'id' | 'name' | 'subjectPath' | 'courseIds' | 'isCoached'> {
  /** How long it had been going on when the world began. */
  daysSoFar: number
}

/** Two lessons or papers in three days. */
const USUAL_PACE = 1.5

/** Two in one day: whoever would need still more prepares for the next exam. */
const HIGHEST_PACE = 0.5

/** The days for each of so many lessons and papers, with which one is through them before the exam. */
function paceFor(count: number, daysToExam: number) {
  const pace = (daysToExam - 1) / (count - 1)
  return pace < HIGHEST_PACE ? USUAL_PACE : Math.min(pace, USUAL_PACE)
}

const isStep = ({ type }: Chapter) => type === chapterTypes.video || type === chapterTypes.paper

/** Lessons and papers by their pace, a material with the one before it, classes and tests when they are held. */
function classOf(world: World, firstDay: string, plan: Plan): StudyClass {
  const chapters = plan.courseIds.flatMap((id) => chaptersOf(world, id))
  const daysToExam = daysBetween(firstDay, examDay(plan.subjectPath, firstDay))
  const pace = paceFor(chapters.filter(isStep).length, daysToExam)
  let steps = -1

  function dayFor(chapter: Chapter) {
    if (chapter.type === chapterTypes.live) return livePlanOf(world, chapter.id)!.day
    if (chapter.type === chapterTypes.test) return dayText(new Date(contestOf(world, chapter.resourceId)!.start))
    if (isStep(chapter)) steps++
    return dayAfter(firstDay, Math.floor(steps * pace))
  }

  const tasks = chapters
    .filter(({ type }) => type !== chapterTypes.heading)
    .map((chapter) => ({ chapter, day: dayFor(chapter) }))
    .filter(({ day }) => day >= firstDay)
    .sort((one, other) => one.day.localeCompare(other.day))
  return { ...plan, firstDay, tasks }
}

/** Learners of an exam's recorded and live courses go through both together. */
const planFor = (exam: ExamRecord): Plan => ({
  id: liveCourseOf(exam),
  name: `${exam.title} 1 班`,
  daysSoFar: 13,
  subjectPath: exam.path,
  courseIds: [recordedCourseOf(exam), liveCourseOf(exam)],
})

const plans = published<Plan[]>((world) => [
  { id: 301, name: '全程通关 1 班', subjectPath: mainExam.path, courseIds: [7002, 7001], daysSoFar: 13 },
  {
    id: 302,
    name: '峦试英语伴学 1 班',
    subjectPath: leadingExam('degree').path,
    courseIds: [7031, 7032],
    isCoached: true,
    daysSoFar: 1,
  },
  {
    id: 303,
    name: '银行从业串讲 1 班',
    subjectPath: bankingExam.path,
    courseIds: [7042, 7043, 7044, 7041],
    daysSoFar: 13,
  },
  ...examRecords.map(planFor).filter(({ courseIds }) => courseIds.every((id) => courseOf(world, id))),
])

/** Whether whoever has these courses gets a place in a class. */
export const hasClass = (world: World, courseIds: number[]) =>
  plans(world).some((plan) => plan.courseIds.every((id) => courseIds.includes(id)))

/** The first and the last day on which a learner has, or had, all of these courses. */
function membershipOf(world: World, learner: Learner | null, courseIds: number[]) {
  if (!courseIds.every((id) => rightToCourse(world, learner, id))) return undefined
  const joined = courseIds
    .map((id) => heldSince(world, learner, id).slice(0, 10))
    .sort()
    .at(-1)!
  const lastDay = courseIds.map((id) => rightToCourse(world, learner, id)!.until.slice(0, 10)).sort()[0]!
  return joined <= lastDay ? { joined, lastDay } : undefined
}

export const isEnded = (world: World, { lastDay }: OwnClass) => lastDay < world.today

/**
 * Who has all its courses is in a class, with a plan that begins on that day. What was studied in one that has ended can
 * still be looked up, so it comes last.
 */
export const classesOf = (world: World, learner: Learner | null, path?: string): OwnClass[] =>
  plans(world)
    .filter(({ subjectPath }) => path?.startsWith(subjectPath) ?? true)
    .flatMap((plan) => {
      const membership = membershipOf(world, learner, plan.courseIds)
      if (!membership) return []
      const { joined, lastDay } = membership
      const [, firstDay] = [joined, fixedDate(world, -plan.daysSoFar)].sort()
      const own = classOf(world, firstDay!, plan)
      return { ...own, lastDay, tasks: own.tasks.filter(({ day }) => day <= lastDay) }
    })
    .sort((one, other) => Number(isEnded(world, one)) - Number(isEnded(world, other)))

/** A task is done when its course's catalogue says so. */
export const isDone = (world: World, learner: Learner, { chapter }: StudyTask) =>
  nodeOf(world, learner, chapter).isFinish === 'Y'

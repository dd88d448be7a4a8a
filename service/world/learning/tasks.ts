/*
 * Turns the chapters that a class sets for its days into the tasks of a learner's plan, sorts
 * these into days and filters them. `taskOf` builds a task from a `StudyTask` and the learner's
 * state in the catalogue, with `resourceOf` for the details of its kind. It has to run before
 * `passes`, which reads the finished mark that `taskOf` puts on the first resource. Nothing is
 * stored here: a task is worked out anew from the world at each call.
 */
import { chapterTypes, taskTypes, stageTypes } from '@/config/kinds'
import type { PlanDay, Task, TaskFilter, TaskResource, TaskType } from '@/features/learning/calls'
import { paperOf } from '../bank/papers/papers'
import { nodeOf } from '../courses/catalog'
import { chapterOf, livePlanOf } from '../courses/courses'
import type { Chapter } from '../courses/outline'
import { teacherOf } from '../courses/teachers'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { isDone, type StudyTask } from './studyClasses'

/**
 * Headings have no entry. `classOf` drops them before they become tasks, and the `!` at the
 * lookups relies on that.
 */
const taskTypeOf: Record<string, TaskType> = {
  [chapterTypes.live]: taskTypes.live,
  [chapterTypes.video]: taskTypes.video,
  [chapterTypes.paper]: taskTypes.paper,
  [chapterTypes.test]: taskTypes.test,
  [chapterTypes.material]: taskTypes.material,
}

/**
 * What all kinds share is spread first, so that a kind can replace the name with its own. The
 * order of the spreads matters.
 */
function resourceOf(world: World, learner: Learner, chapter: Chapter): TaskResource {
  const { id: chapterId, courseId, resourceId, type, title, parentId } = chapter
  const node = nodeOf(world, learner, chapter)
  const plain = { id: resourceId, type: taskTypeOf[type]!, name: title, title, courseId, chapterId }
  const watched = { watchedTime: node.studyDuration, totalDuration: node.duration }

  // A lesson is shown under the title of its parent chapter, or under its own when there is none.
  if (type === chapterTypes.video) return { ...plain, ...watched, name: chapterOf(world, parentId)?.title ?? title }
  if (type === chapterTypes.paper) {
    const { paperName, duration } = paperOf(world, resourceId)!
    return { ...plain, name: paperName, totalDuration: Number(node.builderTitle), examDuration: duration }
  }
  if (type === chapterTypes.test) {
    // The first eleven characters are the date and a space: "2025-01-31 09:00" leaves "09:00".
    const { startDate = '', endDate = '' } = node
    // A plan shows its dates alone.
    return { ...plain, name: `考试时间 ${startDate.slice(11)}-${endDate.slice(11)}`, startDate, endDate }
  }
  if (type !== chapterTypes.live) return plain

  // A live chapter without a plan would already have failed in `classOf`, which takes its day from
  // the same record.
  const { from, to, teacherId } = livePlanOf(world, chapterId)!
  const { zhiboStatus, zhiboPlatform } = node
  const [time, teacherName] = [`${from}-${to}`, teacherOf(teacherId)!.name]
  const live = { ...plain, name: `${time} ${teacherName}`, time, teacherName, zhiboStatus, zhiboPlatform }
  // Until it is over there is no replay, whose length would stand beside its hours.
  return zhiboStatus === 'Completed' ? { ...live, ...watched } : live
}

/** A task with the learner's progress, which is that of its chapter. Trial lessons and materials are the preview. */
export function taskOf(world: World, learner: Learner, task: StudyTask): Task {
  const { chapter, day } = task
  const isFinished = isDone(world, learner, task)
  return {
    taskId: chapter.id,
    userScheduleId: chapter.id,
    taskName: chapter.title,
    taskType: taskTypeOf[chapter.type]!,
    stageType: chapter.isTrial || chapter.type === chapterTypes.material ? stageTypes.preview : stageTypes.main,
    requiredType: chapter.isRequired ? 'Y' : 'N',
    progress: isFinished ? 100 : nodeOf(world, learner, chapter).progress,
    plannedStartDate: day,
    plannedEndDate: day,
    resourceResponseList: [{ ...resourceOf(world, learner, chapter), isFinished: isFinished ? 'Y' : 'N' }],
  }
}

/** A tutor's lesson stands on the day on which it is to be booked, and then also on its own. */
function daysOf({ taskType, plannedStartDate, resourceResponseList: [resource] = [] }: Task) {
  // With a planned day of 2025-01-31 and a lesson at "2025-02-03 19:00", the task stands on both
  // days. Before a slot is booked there is no start, and the planned day alone remains.
  const lessonStart = taskType === taskTypes.tutoring ? resource?.startDate : undefined
  return [plannedStartDate!, ...(lessonStart ? [lessonStart.slice(0, 10)] : [])]
}

/** The homework of a day is that of its first task, so a lesson that was only booked for the day comes last. */
export function byDay(tasks: Task[]): PlanDay[] {
  // The set removes days that several tasks share. Within a day the sort is stable, so tasks
  // planned for it keep their order and the booked lessons follow.
  const days = [...new Set(tasks.flatMap(daysOf))].sort()
  return days.map((date) => {
    const isBookedFor = ({ plannedStartDate }: Task) => Number(plannedStartDate !== date)
    const ofDay = tasks.filter((task) => daysOf(task).includes(date))
    return { date, detailResponseList: ofDay.sort((one, other) => isBookedFor(one) - isBookedFor(other)) }
  })
}

function isInPeriod(world: World, day: string, period: string) {
  if (period === 'M') return day.startsWith(world.today.slice(0, 7))
  if (period !== 'W') return true
  // `getDay` counts from Sunday as 0. On a Wednesday (3) this gives -2, on a Sunday -6, so Sunday
  // closes the week instead of opening it.
  const monday = -((world.clock.getDay() + 6) % 7)
  return world.date(monday) <= day && day <= world.date(monday + 6)
}

/**
 * A set `statusType` other than 'D' asks for unfinished tasks, and a set `stageType` other than
 * 'Y' for those outside the preview. The period is judged by the planned day, even for a lesson
 * booked for another.
 */
export const passes = (world: World, task: Task, { statusType, type, isRequired, stageType }: TaskFilter) =>
  (!statusType || (statusType === 'D') === (task.resourceResponseList![0]!.isFinished === 'Y')) &&
  (!isRequired || task.requiredType === 'Y') &&
  (!stageType || (stageType === 'Y') === (task.stageType === stageTypes.preview)) &&
  isInPeriod(world, task.plannedStartDate!, type)

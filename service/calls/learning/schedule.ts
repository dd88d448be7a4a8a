/*
 * Lays out what a learner has to do day by day: tasks of study classes, live classes beside them,
 * booked open classes, tutoring and homework. Tasks come from the class and pass through taskOf or
 * tasksOf, which give them the learner's state; live classes come in through livesBeside, so those
 * a study class already covers don't appear twice. Calls about tutoring and homework first go
 * through ownTask, which throws a refusal unless the task is the learner's own. Booking and
 * handing in are the calls here that write.
 */
import { api, apiExtra } from '@/config/api'
import { chapterTypes, openClassTypes, taskTypes, stageTypes } from '@/config/kinds'
import type { BookedLive, Task } from '@/features/learning/calls'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { chapterOf, courseOf, isOver, ownLives, plansOf, statusOf } from '../../world/courses/courses'
import { ownProducts } from '../../world/courses/rights'
import { teacherOf } from '../../world/courses/teachers'
import { isNewer } from '../../world/exams/examRecords'
import { examsOf } from '../../world/exams/exams'
import { book, freeSlots, handIn, homeworkOn, tutoringTasks } from '../../world/learning/coaching'
import { hasAddedTeacher } from '../../world/learning/helpGroups'
import { classesOf, isDone, isEnded, type StudyClass } from '../../world/learning/studyClasses'
import { byDay, passes, taskOf } from '../../world/learning/tasks'
import { within } from '../../world/time'
import type { World } from '../../world/world'

type Asking = Pick<Context, 'world' | 'me'>

/**
 * A path without an exam gives an empty name instead of failing the whole list.
 */
const examName = (world: World, path: string) => examsOf(world).find((exam) => exam.classifyId === path)?.name ?? ''

/**
 * The class's own tasks, followed by tutoring if the class is coached. Views that read
 * studyClass.tasks directly don't show tutoring.
 */
const tasksOf = ({ world, me }: Asking, studyClass: StudyClass) => [
  ...studyClass.tasks.map((task) => taskOf(world, me, task)),
  ...(studyClass.isCoached ? tutoringTasks(world, me, studyClass) : []),
]

/** The class 0 stands for the learner's first. */
function ownClass({ world, me }: Asking, classId: unknown) {
  const found = classesOf(world, me).find(({ id }) => !num(classId) || id === num(classId))
  // Thrown and not returned, so callers can use the class without checking it, and the refusal
  // passes over them.
  if (!found) throw refuse('NO_CLASS', '您还没有加入这个班级')
  return found
}

/** The task of a call about tutoring or homework, if it is one of the learner's. */
function ownTask(call: Context<typeof apiExtra.Homework.LIST>) {
  const studyClass = ownClass(call, call.params.classId)
  // Searched only among the tasks of this class, tutoring included, so an id from another class
  // isn't found.
  const task = tasksOf(call, studyClass).find((each) => each.userScheduleId === num(call.params.userScheduleId))
  // A class without coaching is refused in the same way as an unknown task.
  if (!task || !studyClass.isCoached) throw refuse('NOT_FOUND', '任务不存在')
  return { studyClass, task }
}

/** The tutors are there for those whose class lasts. */
function taskToBook(call: Parameters<typeof ownTask>[0]) {
  const { studyClass, task } = ownTask(call)
  // Stops before any slots are shown or booked. Homework goes through ownTask alone and isn't
  // bound by this.
  if (isEnded(call.world, studyClass)) throw refuse('EXPIRED', '课程已到期，不能再预约')
  return task
}

/** The live classes of courses that no study class goes through on that day: a plan shows them beside its tasks. */
function livesBeside({ world, me }: Asking, subjectPath: string) {
  const classes = classesOf(world, me)
  // The last day still belongs to the class: if it is the 10th, a live class of its courses on the
  // 10th is left out and one on the 11th is shown. Days are compared as text, so they have to be
  // written in a form that sorts by time.
  return ownLives(world, me, subjectPath).filter(
    ({ courseId, day }) => !classes.some(({ courseIds, lastDay }) => courseIds.includes(courseId) && day <= lastDay),
  )
}

/** Booked open classes, the next one first, until they are over. */
const bookedLives = ({ world, me }: Asking) =>
  ownProducts(world, me)
    .filter(({ skuType }) => skuType === 'ZhiboOpen')
    .flatMap(({ id: skuId, name, classifyId, courseIds }) =>
      courseIds
        .flatMap((courseId) => plansOf(world, courseId))
        .filter((plan) => !isOver(world, plan))
        .map((plan): BookedLive => ({
          skuId,
          skuType: openClassTypes[isNewer(classifyId) ? 'newer' : 'older'],
          productName: name,
          classifyId,
          classifyName: examName(world, classifyId),
          courseId: plan.courseId,
          courseItemId: plan.id,
          courseName: plan.name,
          teacherName: teacherOf(plan.teacherId)!.name,
          teacherImg: teacherOf(plan.teacherId)!.headImg,
          today: plan.day === world.today,
          startTime: `${plan.day} ${plan.from}:00`,
          liveStatus: statusOf(world, plan) === 'Living' ? 'LIVING' : 'NOT_STARTED',
          zhiboPlatform: plan.platform,
        })),
    )
    .sort((one, other) => one.startTime.localeCompare(other.startTime))

/** Stands on the first day of a class, while that lasts. */
function adviserTask({ world, me }: Asking, { subjectPath }: StudyClass): Task {
  // The one flag sets both the task's progress and the state of its only resource, so the two
  // can't disagree.
  const isAdded = hasAddedTeacher(world, me, subjectPath)
  const resource = {
    id: 1,
    type: taskTypes.material,
    name: '添加班主任微信',
    title: '开课提醒、督学答疑和班级群都在这里',
  }
  return {
    taskId: 1,
    taskName: '添加班主任，领取学习计划',
    taskType: taskTypes.material,
    requiredType: 'N',
    progress: isAdded ? 100 : 0,
    resourceResponseList: [{ ...resource, isFinished: isAdded ? 'Y' : 'N' }],
  }
}

export default handlers({
  [api.NewCourse.GET_TASKDATA_LIST]: (call) => {
    const { world, me, params } = call
    const { subjectPath, startTime, endTime } = params
    // Live classes are brought into the shape of tasks, a day with its chapter, so that isDone and
    // the check for live chapters work on both. Both ends of the asked range are included.
    const tasks = [
      ...classesOf(world, me, subjectPath).flatMap((each) => each.tasks),
      ...livesBeside(call, subjectPath).map(({ day, id }) => ({ day, chapter: chapterOf(world, id)! })),
    ].filter(({ day }) => startTime <= day && day <= endTime)
    // Only days with something on them are listed, in the order they are first met: tasks on the
    // 3rd and 5th and a live class on the 4th give 3rd, 5th, 4th.
    return [...new Set(tasks.map(({ day }) => day))].map((date) => {
      // Never empty, as the date was taken from these same tasks; otherwise every would call a day
      // with nothing on it finished.
      const ofDay = tasks.filter(({ day }) => day === date)
      return {
        date,
        isFinished: ofDay.every((task) => isDone(world, me, task)) ? 'Y' : 'N',
        isLive: ofDay.some(({ chapter }) => chapter.type === chapterTypes.live) ? 'Y' : 'N',
      } as const
    })
  },

  /** From its first day to its last a class stands there also when it sets nothing new: it leads to what is still open. */
  [api.NewCourse.SCHEDULE_LIST]: ({ world, me, params }) =>
    classesOf(world, me, params.subjectPath).flatMap((studyClass) => {
      const { id, name, firstDay, lastDay, tasks } = studyClass
      // Outside its days the class gives nothing, and flatMap drops it; on the first and the last
      // day it is still there.
      if (params.Date < firstDay || params.Date > lastDay) return []
      const ofDay = tasks.filter(({ day }) => day === params.Date).map((task) => taskOf(world, me, task))
      const wantsTeacher = params.Date === firstDay && !isEnded(world, studyClass)
      // The day's tasks are split by stage, so one that is neither main nor preview would show in
      // neither list.
      return {
        classId: id,
        className: name,
        qwResponseList: wantsTeacher ? [adviserTask({ world, me }, studyClass)] : [],
        normalResponseList: ofDay.filter(({ stageType }) => stageType === stageTypes.main),
        yukeResponseList: ofDay.filter(({ stageType }) => stageType === stageTypes.preview),
      }
    }),

  [api.NewCourse.SCHEDULE_COURSE_LIVE]: (call) =>
    livesBeside(call, call.params.subjectPath)
      .filter(({ day }) => day === call.params.date)
      .map(({ courseId, name, from, to }) => ({ courseId, name, time: `${from}-${to}` })),

  [api.NewCourse.SCHEDULE_ALL]: (call) => {
    const { world, me, params } = call
    // Filtered after taskOf, since passes works on the finished task and not on the plan of the
    // class.
    const tasks = ownClass(call, params.classId).tasks.map((task) => taskOf(world, me, task))
    return { dateScheduleList: byDay(tasks.filter((task) => passes(world, task, params))) }
  },

  [api.NewCourse.SCHEDULE_LIVE_TODAY]: (call) =>
    ownLives(call.world, call.me)
      .filter(({ day }) => day === call.world.today)
      .map((plan) => ({
        courseId: plan.courseId,
        chapterId: plan.id,
        courseName: plan.name,
        teacherName: teacherOf(plan.teacherId)!.name,
        liveTime: `${plan.from}-${plan.to}`,
        liveState: statusOf(call.world, plan),
        zhiboPlatform: plan.platform,
        subjectName: examName(call.world, courseOf(call.world, plan.courseId)!.classifyId),
      })),

  // Without a learner there are no bookings, and the list is empty rather than a refusal.
  [api.NewCourse.MY_APPOINT_OPEN_LIVE]: ({ world, learner }) => (learner ? bookedLives({ world, me: learner }) : []),

  [api.Course.ZHIBO_ZHIBOPLAN]: ({ world, me, params: { classifyId, startDate, endDate } }) => {
    // Two live classes on one day give that day once.
    const days = new Set(ownLives(world, me, classifyId).map(({ day }) => day))
    return [...days].filter(within({ startDate, endDate }))
  },

  [apiExtra.UserV2.COURSE_SCHEDULE]: (call) => {
    const { world, me, params } = call
    // Only the first class of the subject is shown; without one the answer has no classId.
    const [studyClass] = classesOf(world, me, params.examSubjectPath)
    if (!studyClass) return { dateScheduleList: [] }
    // Goes through tasksOf, so days that have nothing but tutoring are there as well. Homework is
    // looked up by the date of each day.
    const dateScheduleList = byDay(tasksOf(call, studyClass)).map((day) => ({
      ...day,
      isHomework: homeworkOn(world, me, studyClass, day.date).length > 0,
    }))
    return { classId: studyClass.id, dateScheduleList }
  },

  [apiExtra.TrainAppoint.LOAD_PLANS]: (call) => freeSlots(call.world, taskToBook(call)),

  // The task is checked again on saving, as the class may have ended since the slots were loaded.
  [apiExtra.TrainAppoint.SAVE]: (call) => book(call.world, call.me, taskToBook(call), num(call.params.planId)),

  [apiExtra.Homework.LIST]: (call) => {
    const { studyClass, task } = ownTask(call)
    // Homework is found by the task's planned day, so two tasks of one class on the same day lead
    // to the same list.
    return homeworkOn(call.world, call.me, studyClass, task.plannedStartDate)
  },

  [apiExtra.Homework.SAVE]: (call) => {
    // Called for its refusal alone: if the task isn't the learner's, it throws and nothing is
    // handed in.
    ownTask(call)
    handIn(call.world, call.me, num(call.params.userHomeworkId), call.params.content)
  },
})

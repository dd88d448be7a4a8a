import { appointStates, homeworkTypes, paperTypes, taskTypes } from '@/config/kinds'
import type { Homework, Task, TutoringSlot } from '@/features/learning/calls'
import { refuse } from '../../protocol/answers'
import { isTaken, type PaperLog } from '../bank/attempts/attempt'
import { allLogsOf, logsOf } from '../bank/attempts/ownLogs'
import { papersOf } from '../bank/papers/papers'
import { leadingTeacher } from '../courses/teachers'
import { leadingExam } from '../exams/families'
import { sendMessage } from '../people/messages'
import type { Learner } from '../people/people'
import { doneTime, hasCome } from '../staff'
import { dayAfter } from '../time'
import { records, type World } from '../world'
import type { StudyClass } from './studyClasses'

/** A lesson with a tutor, set for a day of the class, to be booked for one of the five days after it. The tutor calls. */
const lessons = [
  {
    id: 9001,
    distance: 1,
    name: '一对一辅导：摸底与学习规划',
    remark: '到时老师会用微信视频联系你，请准备好最近一次的作文',
  },
  { id: 9002, distance: 7, name: '一对一辅导：翻译讲评', remark: '到时老师会用微信视频联系你' },
]

const BOOKABLE_DAYS = [1, 2, 3, 4, 5]

const shifts = [
  { from: '17:30', to: '18:15' },
  { from: '21:45', to: '22:30' },
  { from: '12:30', to: '13:15' },
]

interface Appointment {
  id: number
  learnerId: number
  lessonId: number
  slot: TutoringSlot
  confirmedAt: string
}

const appointments = records<Appointment>('appointments')

/** Of this class: whoever buys it anew gets its lessons again. */
const appointmentFor = (world: World, learner: Learner, id: number, plannedFor = '') =>
  appointments(world, learner).find(({ lessonId, slot }) => lessonId === id && slot.startTime > plannedFor)

function stateOf(world: World, appointment?: Appointment) {
  if (!appointment) return appointStates.none
  if (hasCome(world, appointment.slot.endTime)) return appointStates.held
  return hasCome(world, appointment.confirmedAt) ? appointStates.confirmed : appointStates.booked
}

export const tutoringTasks = (world: World, learner: Learner, { firstDay }: StudyClass) =>
  lessons.map(({ id, distance, name, remark }): Task => {
    const plannedStartDate = dayAfter(firstDay, distance)
    const appointment = appointmentFor(world, learner, id, plannedStartDate)
    const appointState = stateOf(world, appointment)
    const { teacherName, startTime: startDate, endTime: endDate } = appointment?.slot ?? {}
    const isFinished = appointState === appointStates.held ? 'Y' : 'N'
    const booked = { appointState, appointRemark: remark, teacherName, startDate, endDate } as const
    return {
      taskId: id,
      userScheduleId: id,
      taskName: name,
      taskType: taskTypes.tutoring,
      requiredType: 'Y',
      progress: appointState === appointStates.held ? 100 : 0,
      plannedStartDate,
      plannedEndDate: dayAfter(firstDay, distance + BOOKABLE_DAYS.length),
      resourceResponseList: [{ id, type: taskTypes.tutoring, name: '45 分钟微信视频辅导', isFinished, ...booked }],
    }
  })

/** The tutors' shifts that nobody has booked. Who is late finds those of the coming days. */
export function freeSlots(world: World, { taskId, plannedStartDate = world.today }: Task): TutoringSlot[] {
  if (!lessons.some(({ id }) => id === taskId)) throw refuse('NOT_FOUND', '预约任务不存在')
  const day = plannedStartDate > world.today ? plannedStartDate : world.today
  const { id: teacherId, name: teacherName } = leadingTeacher(leadingExam('degree').path)
  return BOOKABLE_DAYS.map((after) => dayAfter(day, after))
    .flatMap((day) =>
      shifts.map(({ from, to }, at) => ({
        id: Number(day.replaceAll('-', '')) * 10 + at,
        startTime: `${day} ${from}`,
        endTime: `${day} ${to}`,
        teacherId,
        teacherName,
        subjectPathName: '通用峦试英语',
      })),
    )
    .filter(({ id }) => !appointments(world).some(({ slot }) => slot.id === id))
}

export function book(world: World, learner: Learner, task: Task, slotId: number) {
  const booked = appointmentFor(world, learner, task.taskId, task.plannedStartDate)
  if (booked?.slot.id === slotId) return
  if (booked) throw refuse('BOOKED', '已有进行中的预约，不能重复预约')
  const slot = freeSlots(world, task).find(({ id }) => id === slotId)
  if (!slot) throw refuse('TAKEN', '该时间段已被预约，请重新选择')
  const confirmedAt = doneTime(world)
  appointments(world).add({ learnerId: learner.id, lessonId: task.taskId, slot, confirmedAt })
  const content = `${slot.teacherName}老师会在 ${slot.startTime} 用微信视频联系你，辅导 45 分钟。`
  sendMessage(world, learner.id, { kind: 'Study', title: '辅导课已确认', content, time: confirmedAt })
}

/** Each belongs to a day of the class on which there is a lesson with a tutor: homework is opened beside a task. */
const assignments = [
  { id: 1, distance: 1, name: '短文写作：Lifelong Learning', remark: '不少于 150 词，至少用上讲义里的三个句型' },
  { id: 2, distance: 1, name: '随堂测验', remark: '先自己做，再看解析，不懂的留到辅导课上问', isPaper: true },
  { id: 3, distance: 7, name: '英译汉', remark: 'A goal without a plan is just a wish.' },
]

const handedIn = records<{ id: number; learnerId: number; homeworkId: number; content: string }>('homework')

const textOf = (world: World, learner: Learner, id: number) =>
  handedIn(world, learner).find(({ homeworkId }) => homeworkId === id)

function paperHomework(world: World, learner: Learner, subjectPath: string) {
  const { id: resourceId } = papersOf(world, subjectPath).find(({ paperType }) => paperType === paperTypes.afterLesson)!
  const isDone = (log: PaperLog) => log.dataId === resourceId && isTaken(log)
  const paperLogId = logsOf(world, learner).findLast(isDone)?.id
  const isFinished = allLogsOf(world, learner).some(isDone) ? 'Y' : 'N'
  return { resourceType: homeworkTypes.paper, resourceId, paperLogId, isFinished } as const
}

export const homeworkOn = (
  world: World,
  learner: Learner,
  { firstDay, isCoached, subjectPath }: StudyClass,
  day?: string,
) =>
  assignments
    .filter(({ distance }) => isCoached && dayAfter(firstDay, distance) === day)
    .map(({ id, name, remark, isPaper }): Homework => {
      if (isPaper) return { id, name, remark, ...paperHomework(world, learner, subjectPath) }
      const content = textOf(world, learner, id)?.content
      return { id, name, remark, resourceType: homeworkTypes.written, content, isFinished: content ? 'Y' : 'N' }
    })

export function handIn(world: World, learner: Learner, homeworkId: number, content: string) {
  if (!assignments.some(({ id, isPaper }) => id === homeworkId && !isPaper)) throw refuse('NOT_FOUND', '作业不存在')
  if (!content.trim()) throw refuse('EMPTY', '作业内容不能为空')
  const known = textOf(world, learner, homeworkId)
  if (known) known.content = content
  else handedIn(world).add({ learnerId: learner.id, homeworkId, content })
}

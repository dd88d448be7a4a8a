import { expect, test } from 'vitest'
import { ref } from 'vue'
import { appointStates, taskTypes } from '@/config/kinds'
import type { Task, TaskResource } from '../../calls'
import { actionOf, infoOf, marksOf } from './datedPlan'
import { useSlotChoice } from './useSlotChoice'

const resource = (more: Partial<TaskResource>): TaskResource => ({ id: 1, type: taskTypes.video, name: '', ...more })

const lesson = {
  type: taskTypes.tutoring,
  teacherName: '沈若溪',
  startDate: '2026-03-05 19:00',
  endDate: '2026-03-05 19:45',
} as const

test.each<[Partial<TaskResource>, string, string]>([
  [{ type: 'zhibo', time: '20:00', teacherName: '许知行', zhiboStatus: 'Expect' }, '20:00 丨 讲师：许知行', '等待开播'],
  [{ type: 'video', watchedTime: 59.6, totalDuration: 3725 }, '01:00/01:02:05', '去完成'],
  [{ type: taskTypes.paper, totalDuration: 20, examDuration: 30, isFinished: 'Y' }, '20道题 丨 30分钟', '已完成'],
  [{ ...lesson, appointState: appointStates.confirmed }, '老师已确认：沈若溪 · 3月5日 19:00-19:45', '老师已确认'],
  [{ ...lesson, appointState: appointStates.cancelled }, '预约已取消，可重新选择时间预约', '去预约'],
  [
    { type: taskTypes.tutoring, appointState: appointStates.booked, appointStateDesc: '排课中' },
    '未预约，请选择上课时间',
    '排课中',
  ],
])('words a resource: %o', (given, info, action) => {
  expect([infoOf(resource(given)), actionOf(resource(given))]).toEqual([info, action])
})

test('marks a day as finished only when there was something to finish', () => {
  const task: Task = { taskId: 1, taskName: '', taskType: taskTypes.video, requiredType: 'N', progress: 0 }
  const done = { ...task, resourceResponseList: [resource({ type: 'zhibo', isFinished: 'Y' })] }
  const marks = marksOf([
    { date: '2026-3-5', detailResponseList: [done] },
    { date: '2026-03-06', detailResponseList: [task] },
  ])
  expect(marks).toEqual({
    starDates: ['2026-03-05', '2026-03-06'],
    finishedDates: ['2026-03-05'],
    liveDates: ['2026-03-05'],
  })
})

test('offers a tutor’s times of the chosen date in order, and takes them back with another date', () => {
  const slots = ['03-15 09:00', '03-05 19:00', '03-05 08:00']
    .map((start) => `2026-${start}`)
    .map((startTime, id) => ({ id, startTime, endTime: startTime, teacherId: 7, teacherName: '沈若溪' }))
  const { date, teacherId, slotId, dates, times } = useSlotChoice(ref(slots))
  expect(dates.value.map(({ name, note }) => name + note)).toEqual(['3月5日周四', '3月15日周日'])

  date.value = '2026-03-05'
  teacherId.value = 7
  slotId.value = 1
  expect(times.value.map(({ value }) => value)).toEqual([2, 1])
  date.value = '2026-03-15'
  expect([teacherId.value, slotId.value]).toEqual([undefined, undefined])
})

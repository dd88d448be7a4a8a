import { taskTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { time } from '@/core/formats/time'
import { route, type RouteMode } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { chapterTypeOfTask, type Resource } from '@/features/course/useResourceOpeners'
import type { TaskResource } from '../../calls'

/** What tasks need of `CourseOpeners`. */
export interface Openers {
  openResource: (resource: Resource) => unknown
  openFile: (address: string, type: string, title: string) => unknown
}

/** What a plan says of a day without a task. */
export const NOTHING_NEW = '当日没有新任务，可用于补课，复盘或自行做所学题型的练习'

/** And what it says to who has no class. */
export const NO_PLAN = '暂无学习计划'
export const noPlanNote = (day: string) =>
  day && day < time.getToday() ? '当前考试这一天没有课' : '当前考试开班后，直播课和每天的学习任务会排在这里'

const typeCodes: Record<string, number> = {
  zhibo: taskTypes.live,
  video: taskTypes.video,
  paper: taskTypes.paper,
  act: taskTypes.test,
  study_material: taskTypes.material,
}

/** Whether it is watched: a live class or a video. */
export const isLesson = (resource: TaskResource) => {
  const type = typeOf(resource)
  return type === taskTypes.live || type === taskTypes.video
}

export const typeOf = ({ type }: TaskResource) => typeCodes[type] ?? Number(type)

/** A task's resource as the openers of courses take it. */
export const toOpen = (resource: TaskResource): Resource => ({
  chapterType: chapterTypeOfTask[typeOf(resource)]!,
  chapterTitle: resource.name,
  resourceId: resource.id,
  courseId: resource.courseId ?? '',
  chapterId: resource.chapterId ?? '',
  zhiboStatus: resource.zhiboStatus,
  zhiboPlatform: resource.zhiboPlatform,
})

/** A material is done once opened, and opens without leaving the page: so the page loads again by itself. */
export async function openTaskResource(openers: Openers, resource: TaskResource, reload: () => unknown) {
  await openers.openResource(toOpen(resource))
  if (typeOf(resource) === taskTypes.material) reload()
}

/** "3月5日". */
export const monthDayText = (date = '') => date && `${time.getMonthDay(date, '月')}日`

/** The line under a resource's name. A class that has left no video has no times to show. */
export function detailOf(resource: TaskResource) {
  const { watchedTime = 0, totalDuration = 0, startDate, endDate } = resource
  const type = typeOf(resource)
  if (isLesson(resource)) return totalDuration ? [watchedTime, totalDuration].map(time.secondsFormatTime).join('/') : ''
  if (type === taskTypes.paper) return `题数：${totalDuration}`
  return type === taskTypes.test ? `${monthDayText(startDate)}-${monthDayText(endDate)}` : ''
}

export function openAllTasks(classId: Id, name = '任务总数', statusType = '', gtype?: RouteMode) {
  route.toUrl(link('/subView/course/main/allTasks/allTasks', { classId, name, statusType }), { gtype })
}

export const openClassReport = (classId: Id) =>
  route.toUrl(link('/subView/exam/main/eModelReport/eModelReport', { classId }))

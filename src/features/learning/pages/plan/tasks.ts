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

/** The line under a resource's name. */
export function detailOf(resource: TaskResource) {
  const { watchedTime = 0, totalDuration = 0, startDate, endDate } = resource
  const type = typeOf(resource)
  if (isLesson(resource)) return [watchedTime, totalDuration].map(time.secondsFormatTime).join('/')
  if (type === taskTypes.paper) return `题数：${totalDuration}`
  return type === taskTypes.test ? `${monthDayText(startDate)}-${monthDayText(endDate)}` : ''
}

export function openAllTasks(classId: Id, name = '任务总数', statusType = '', gtype?: RouteMode) {
  route.toUrl(link('/subView/course/main/allTasks/allTasks', { classId, name, statusType }), { gtype })
}

export const openClassReport = (classId: Id) =>
  route.toUrl(link('/subView/exam/main/eModelReport/eModelReport', { classId }))

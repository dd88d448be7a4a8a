import { time } from '@/core/formats/time'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { chapterTypeOfTask, type Resource } from '@/features/course/useResourceOpeners'
import type { TaskResource } from '../../calls'

/** What tasks need of `CourseOpeners`. */
export interface Openers {
  openResource: (resource: Resource) => unknown
  openFile: (address: string, type: string, title: string) => unknown
}

const typeCodes: Record<string, number> = { zhibo: 1, video: 2, paper: 3, act: 4, study_material: 5 }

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
  if (typeOf(resource) === 5) reload()
}

/** "3月5日". */
export const monthDayText = (date = '') => date && `${time.getMonthDay(date, '月')}日`

/** The line under a resource's name. A class that has left no video has no times to show. */
export function detailOf(resource: TaskResource) {
  const { watchedTime = 0, totalDuration = 0, startDate, endDate } = resource
  const type = typeOf(resource)
  if (type <= 2) return totalDuration ? [watchedTime, totalDuration].map(time.secondsFormatTime).join('/') : ''
  if (type === 3) return `题数：${totalDuration}`
  return type === 4 ? `${monthDayText(startDate)}-${monthDayText(endDate)}` : ''
}

export function openAllTasks(classId: Id, name = '任务总数', statusType = '', gtype?: 1) {
  const query = `classId=${classId}&name=${encodeURIComponent(name)}&statusType=${statusType}`
  route.toUrlNew(`/subView/course/main/allTasks/allTasks?${query}`, { gtype })
}

export const openClassReport = (classId: Id) =>
  route.toUrlNew(`/subView/exam/main/eModelReport/eModelReport?classId=${classId}`)

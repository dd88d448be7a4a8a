import { api } from '@/config/api'
import { isServedByNewer } from '@/core/edition/generations'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { watchLogs } from '@/features/player/logs/sending'
import {
  dataTree,
  findIndexList,
  findNextTxVideo,
  findNextVideo,
  findVideoItem,
  flattenVideoNodes,
  setLastExpand,
} from './catalogTree'

/** What the pages around a course share. */
export const courseHelper = {
  dataTree,
  findVideoItem,
  findIndexList,
  setLastExpand,
  findNextVideo,
  flattenVideoNodes,
  findNextTxVideo,

  ...watchLogs,

  /** Until when the learner may watch these courses; null when it can't be had. */
  async getCourseExpire(courses: { courseId: Id }[]) {
    if (!userCache.getUserInfo()) return null
    const path = (isServedByNewer() ? api.NewCourse : api.Course).LOAD_EXPIRE_TIME_BY_COURSE
    return request.model(path, { isNew: 'Y', courseIds: courses.map(({ courseId }) => courseId) })
  },
}

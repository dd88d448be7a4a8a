import {
  dataTree,
  findIndexList,
  findNextTxVideo,
  findNextVideo,
  findVideoItem,
  flattenVideoNodes,
  setLastExpand,
} from '@/features/course/catalogTree'
import { getCourseExpire } from '@/features/course/courseExpire'
import { watchLogs } from '@/features/player/logs/sending'

/** What the pages around a course share. */
export const courseHelper = {
  dataTree,
  findVideoItem,
  findIndexList,
  setLastExpand,
  findNextVideo,
  flattenVideoNodes,
  findNextTxVideo,
  getCourseExpire,
  ...watchLogs,
}

import type { Id } from '@/core/requests/calls'

interface ChooserQuery {
  courseId?: Id
  courseItemId?: Id
  /** 1 offers the replays of live classes. */
  isTxLive?: number
  isQuzo?: 1
  pageFrom?: string
}

interface OfflineQuery {
  courseId?: Id
  courseItemId?: Id
  title?: string
  savePath?: string | null
  vid?: string | null
  videoType?: string | null
  isTxLive?: number
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/download/main/offlineCourse/offlineCourse': { courseId: Id | null }
    '/sub/download/main/downloadCourse/downloadCourse': ChooserQuery
    '/sub/download/main/offlineInfo/offlineInfo': OfflineQuery
    '/subView/course/main/offlineInfo/offlineInfo': OfflineQuery
  }
}

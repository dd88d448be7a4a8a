import type { Id } from '@/core/requests/calls'

interface LessonQuery {
  courseId?: Id
  courseItemId?: Id
  /** Plays a replay. */
  videoId?: Id
  skuId?: Id
  /** Where the film goes on, in seconds. */
  point?: Id
}

interface OlderLessonQuery extends LessonQuery {
  resId?: Id
  dataId?: Id
  /** The live class that left the film. */
  planId?: Id
  relateCourseId?: Id
  relateCourseItemId?: Id
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/main/play/play': OlderLessonQuery
    '/sub/course/main/play/playtx': OlderLessonQuery
    '/sub/course/main/textBook/textBook': { courseId: Id }
    '/sub/course/main/homeWork/homeWork': { courseId: Id }
    '/subView/course/main/photoEditor/photoEditor': { params: string }
    '/subView/course/main/play/play': LessonQuery
    '/subView/course/main/playAudition/playAudition': { videoId: Id; title?: string }
    '/subView/course/main/practiceList/practiceList': { courseId: Id }
  }
}

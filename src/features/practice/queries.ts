/*
 * Extends the link module's `PageQueries` by declaration merging, so that each page address listed
 * here is tied to the query it takes. It holds types only and leaves nothing at run time. The
 * import makes this a module, which the block below needs to extend the existing declarations.
 */
import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/exam/main/list/list': { paperType?: string }
    '/sub/exam/main/highKnowList/highKnowList': { paperType?: string }
    '/sub/exam/main/highWrongList/highWrongList': { paperType?: string }
    '/sub/exam/main/paperInfo/paperInfo': { id: Id }
    '/subView/exam/main/chapterExercise/chapterExercise': { paperType?: string }
    '/subView/exam/main/paperDetails/paperDetails': { paperId?: Id; paperName?: string; testLogId?: Id; queryTest?: 0 }
    '/subView/exam/main/search/searchDetails': { id: Id; form?: string; errId?: Id; quesId?: Id }
    '/subView/exam/main/brushSettColl/brushSettColl': {
      paperType: Id
      subjectPath: string
      dataId: Id
      allNumber?: number
    }
    '/subView/exam/main/practice/practice': { paperType?: string }
    '/subView/exam/main/paperInfo/paperInfo': { paperId: Id; paperName?: string }
  }
}

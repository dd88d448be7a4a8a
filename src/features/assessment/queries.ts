import type { Id } from '@/core/requests/calls'

/** The two papers of an assessment, which its pages pass on, and what one page tells the next. */
interface AssessmentQuery {
  englisId?: Id
  compositeId?: Id
  actConfIds?: string
  actConfId?: Id
  title?: string
  compareMode?: 1
  zhScore?: number
  foreignScore?: number
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/assessScore/main/home/home': AssessmentQuery
    '/sub/assessScore/main/result/result': AssessmentQuery
    '/sub/assessScore/main/compare/compare': AssessmentQuery
    '/sub/assessScore/main/continueScore/continueScore': AssessmentQuery
    '/sub/assessScore/main/addWx/addWx': AssessmentQuery
    '/sub/assessScore/main/test/test': AssessmentQuery
    '/sub/assessScore/main/searchSchool/searchSchool': { zxCode: string; learnWay: string }
  }
}

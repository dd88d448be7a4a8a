import type { Id } from '@/core/requests/calls'
import type { AnsweringQuery, ReportQuery } from './older/olderPages'

interface AttemptQuery {
  paperLogId?: Id | null
  /** What is shown of the answers; without it the learner answers. */
  type?: string
  paperType?: Id
  /** 0 stands for all knowledge points. */
  sectionPath?: Id
  /** The question to begin with. */
  stId?: Id
  /** The contest or the evaluation that the paper belongs to. */
  actId?: Id
  active?: true
  fromEvaluation?: true
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/exam/main/test/test': AnsweringQuery
    '/sub/exam/main/testReport/testReport': ReportQuery
    '/subView/exam/main/test/test': AttemptQuery
  }
}

import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/subView/exam/main/evaluationDetails/evaluationDetails': { id: Id; subjectPath: string; paperName: string }
    '/subView/exam/main/testReport/testReport': { id?: Id; actId?: Id; active?: true }
    '/subView/exam/main/eModelKnowledge/eModelKnowledge': { sectionId: Id }
    '/subView/exam/main/eModelReport/eModelReport': { classId: Id }
    '/subView/land/main/evaReport/evaReport': { paperLogId: Id; actId?: Id }
  }
}

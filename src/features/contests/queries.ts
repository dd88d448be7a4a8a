import type { Id } from '@/core/requests/calls'

interface ContestPaperQuery {
  actId: Id
  paperId: Id
  jointPaperId?: Id
  paperName?: string
  subjectPath?: string
  status?: string
  againExam?: string
}

declare module '@/config/link' {
  interface PageQueries {
    '/subView/exam/main/signUpSuccess/signUpSuccess': { id: Id }
    '/subView/exam/main/mockList/mockList': { pageId: Id }
    '/subView/exam/main/testDetails/testDetails': { actId?: Id; mockId?: Id; subjectExam?: string }
    '/subView/exam/main/assessmentDetails/assessmentDetails': ContestPaperQuery
    '/subView/exam/main/ranking/ranking': { actId: Id; paperId: Id }
    '/subView/exam/main/examIntrod/examIntrod': { actId: Id }
  }
}

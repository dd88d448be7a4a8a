import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/my_exam/main/correctInfo/correctInfo': { testLogId: Id; info?: string }
    '/subView/exam/main/testList/testList': { questionId?: Id }
    '/subView/exam/main/correctInfo/correctInfo': { testLogId: Id; info?: string }
    '/subView/exam/main/errorList/errDetail': { id: Id; sectionPath: string }
    '/subView/exam/main/myNotes/myNotes': { idx?: Id }
    '/subView/exam/main/myNotes/myNotesDetails': { id: Id }
    '/subView/exam/main/myNotes/eBookNoteDetails': { id: Id }
    '/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers': { idx?: Id }
  }
}

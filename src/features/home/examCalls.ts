import type { api } from '@/config/api'
import type { ExamNode } from '@/core/records'

/** Stands for no exam in particular. */
interface AllExams {
  classifyId: '0'
  name: string
}

declare module '@/core/userCache' {
  interface Stored {
    /** What the learner picked for a list that shows one exam at a time; the list takes it and leaves "". */
    tempExam: ExamNode | AllExams
  }
}

declare module '@/core/calls' {
  interface Calls {
    [api.ChooseTest.MY]: Call<{ userClassify: 'Y' }, ExamNode[]>
    [api.ChooseTest.HOT]: Call<Record<never, never>, ExamNode[]>
    [api.ChooseTest.USER_COMMON_SAVE]: Call<{ subjectFrontId: number }, null>
    [api.ChooseTest.USER_COMMON_DEL]: Call<{ subjectFrontId: number }, null>
    [api.NewUser.ADVINFO]: Call<{ subjectPath: string }, Record<string, unknown>>
  }
}

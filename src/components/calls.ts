import type { api } from '@/config/api'

/** A live class of the learner's own courses. */
export interface LivePlan {
  id: number
  courseId: number
  name: string
  teacherImg: string
  currentStatus: 'Expect' | 'Living' | 'Completed'
  /** "2025-01-31 20:00-21:30". */
  builderTime: string
  /** "20:00". */
  startTime2HM: string
  endTime2HM: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** The live classes of a day. */
    [api.NewCourse.TODAY_ZHIBO_PLAN]: Call<{ startDate: string; classifyId: string }, LivePlan[]>
    /** The days of a period that have one. The period's days come without leading zeros. */
    [api.Course.ZHIBO_ZHIBOPLAN]: Call<{ classifyId: string; startDate: string; endDate: string }, string[]>
    [api.NewUser.SIGNINCALENDER]: Call<{ startDate: string; endDate: string }, { date: string; sign: YesNo }[]>
    [api.Exam.USER_IS_STUDENT]: Call<{ stuClassifyId?: string; classifyId?: string }, { data: YesNo }>
  }
}

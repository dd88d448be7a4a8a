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
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** What the learner must sign before a course that was bought can be used. */
    [api.NewUser.UNSIGNED_AGREE_LIST]: Call<Nothing, { id: number; name: string }[]>
    /** The live classes of a day. */
    [api.NewCourse.TODAY_ZHIBO_PLAN]: Call<{ startDate: string; classifyId: string }, LivePlan[]>
  }
}

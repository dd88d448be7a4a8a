import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'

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

/** Something that waits to be posted. */
export interface Parcel {
  resName: string
  num: number
}

/** The invitation to add an adviser, and the question to who turns it down, as HTML. */
export interface AddWxTask {
  type: YesNo
  content1: string
  content2: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** What the learner must sign before a course that was bought can be used. */
    [api.NewUser.UNSIGNED_AGREE_LIST]: Call<
      Nothing,
      { id: number; name: string; companyName: string; content: string }[]
    >
    /** The live classes of a day. */
    [api.NewCourse.TODAY_ZHIBO_PLAN]: Call<{ startDate: string; classifyId: string }, LivePlan[]>
    /** The days of a period that have one. The period's days come without leading zeros. */
    [api.Course.ZHIBO_ZHIBOPLAN]: Call<{ classifyId: string; startDate: string; endDate: string }, string[]>
    [api.NewUser.SIGNINCALENDER]: Call<{ startDate: string; endDate: string }, { date: string; sign: YesNo }[]>

    /** The help groups whose teacher the learner has yet to add. */
    [api.NewUser.LOAD_BY_USER]: Call<Nothing, { id: number; classifyId: string }[]>
    [api.NewUser.GET_MINI_QRCODE]: Call<{ classifyId: string }, { data: string }>
    /** Succeeds once the teacher was added. */
    [api.NewUser.HAS_BIND]: Call<{ groupId: number }, null>
    /** Whether to offer the after-sale adviser unasked. */
    [api.NewUser.IFPOPSALEWX]: Call<Nothing, YesNo>
    [api.NewCourse.ADD_WX_TASK]: Call<{ subjectPath: string }, AddWxTask>
    /** `edit` is "Y" while the address can still be given. */
    [api.User.EXPRESS_NOTSENT]: Call<Nothing, Parcel[], { edit: YesNo }>
    /** Whether the exam's learning centre has moved to another app. */
    [api.User.IS_MOVED]: Call<{ classifyId: string }, { data: YesNo }, { androidUrl?: string }>
    [api.Exam.USER_IS_STUDENT]: Call<{ stuClassifyId?: string; classifyId?: string }, { data: YesNo }>
  }
}

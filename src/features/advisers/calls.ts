import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'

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
  }
}

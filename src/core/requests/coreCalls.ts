import type { api } from '@/config/api'
import type { AdContent } from '@/core/ads/adTrack'
import type { ExamNode, SeatConfig, TikuClass } from '@/core/exam/examChoice'
import type { UserInfo, UserLevel } from '@/core/storage/learner'

/** The calls that the ground floor itself makes. */
declare module './calls' {
  interface Calls {
    [api.Comm.SET_ANONYMOUS_USER]: Call<{ deviceId: string; market: string; isAddHead: boolean }, { data: string }>
    [api.Comm.NEW_ANONYMOUS_USER]: Call<Record<string, unknown>, { data: string }>
    [api.Comm.LOAD_CONTENT]: Call<{ seatId: string | number; envId?: string }, AdContent>
    [api.Comm.SEAT_CONFIG]: Call<Nothing, SeatConfig[]>
    [api.Other.MAI_DIAN]: Call<{ log: string }, null>
    [api.User.CHTYPE_NAME]: Call<{ type: string }, { name: string; mid?: string; tid?: string }>
    [api.User.LOAD_USER_INFO]: Call<Nothing, Omit<UserInfo, 'token'>>
    [api.NewUser.USERROOT]: Call<{ subjectPath: string }, UserLevel>

    [api.ChooseTest.ALLTest]: Call<{ vip?: 'Y' }, ExamNode[]>
    [api.ChooseTest.NEW_EXAM_LIST]: Call<Nothing, string[]>
    [api.Exam.TIKU_RES_CLASSIFY]: Call<{ classifyAppId: number }, TikuClass[]>
    [api.Exam.TIKU_USER_RES_CLASSIFY]: Call<{ classifyAppId: number; pows?: 'login'; cutType?: 'Y' }, TikuClass[]>
    /** `resClassifyId` lists the chosen classes of the exam `classifyId`. */
    [api.Exam.SAVE_SUBJECTS]: Call<{ classifyId: string; resClassifyId: string }, null>
    /** Whether the learner has chosen classes of the exam. */
    [api.User.VERITY_TIKU_RES_CLASSIFY]: Call<{ classifyId: string }, YesNo>
  }
}

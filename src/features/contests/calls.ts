import type { api } from '@/config/api'

/** A contest as the schedule shows it. It has two ids: `id` books it, `relateActId` names its papers and attempts. */
export interface ContestRow {
  id: number
  relateActId: number
  title: string
  startDate: string
  endDate: string
  /** 2 once it can no longer be booked. */
  actStatus: 0 | 1 | 2
  reserved: boolean
  /** Live classes that explain it. */
  courses: { chapterName: string; teacherName: string; zhiboTime: string; skuId: number }[]
}

/** A contest that the learner takes part in. */
export interface ContestRecord {
  /** The id of its papers and attempts. */
  id: number
  title: string
  typeName: string
  actState: 'not_start' | 'running' | 'over'
  actTime: string
  paperList: { time: string }[]
  zhiboList: { title: string; time: string }[]
}

/** A kind of contest; "" for all. */
export type ContestKind = '' | 'mockExam' | 'monthlyExam' | 'mock'

interface Page {
  subjectPath: string
  pageNum: number
  pageSize: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewMock.ACTLIST]: Call<Page, Paged<ContestRow>>
    [api.NewMock.MYRECORD_NEW]: Call<Page & { type?: ContestKind }, Paged<ContestRecord>>
    [api.NewMock.SIGNUP]: Call<{ actId: Id; subjectPath: string }, null>
    /** Gives the id of the attempt: the open one, or a new one. */
    [api.NewMock.STARTEXAM]: Call<
      { actId: Id; paperId: Id; subjectPath: string; paperName?: string; isRedo?: 'Y' },
      number
    >
    /** Opens the live class that explains a contest. */
    [api.NewMock.VIEWLIVE]: Call<
      { courseId: Id; planId: Id },
      {
        zhiplanId?: Id
        recordIdDTO: { recordId: Id; recordDetailId: Id }
        studentClientToken: string
        zhiboNumber: string
        zhiboSite: string
      }
    >
  }
}

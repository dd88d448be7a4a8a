import type { api } from '@/config/api'
import type { contestPhases } from '@/config/kinds'
import type { YesNo } from '@/core/requests/calls'

/** A contest as the schedule shows it. It has two ids: `id` books it, `relateActId` names its papers and attempts. */
export interface ContestRow {
  id: number
  relateActId: number
  title: string
  startDate: string
  endDate: string
  actStatus: (typeof contestPhases)[keyof typeof contestPhases]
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

/** Where a learner stands with a paper of a contest. Only a joint paper is ever in "continue". */
export type PaperStatus = 'book' | 'wait' | 'exam' | 'correct' | 'viewResult' | 'study' | 'resit' | 'end' | 'continue'

/** A paper of a contest, with the joint paper that follows it at once. */
export interface MockPaper {
  paperId: number
  title: string
  time: string
  /** Empty without one. */
  score: string
  status: PaperStatus
  /** What its button says. */
  cnStatus: string
  /** Seconds until a paper in "wait" opens, in the last hours. */
  countdown?: number
  paperLogId?: number
  /** "Y" when it may be practised again. */
  isContinue: YesNo
  jointPaperId?: number
  jointTitle?: string
  jointScore?: string
  jointStatus?: PaperStatus
  jointCnStatus?: string
  jointPaperLogId?: number
}

/** A contest with its papers. */
export interface MockActivity {
  title: string
  paperTime: string
  /** When it is explained live; empty when it isn't. */
  zhiboTime: string
  /** Its `id` in the schedule. */
  mockId: number
  /** "Y" once there is a ranking. */
  actPaperStatus: YesNo
  paperList: MockPaper[]
}

export interface RankEntry {
  /** The place. */
  id: number
  img: string
  name: string
  endTime: string
  score: number
}

/** A paper with its places, the best first. */
export interface PaperRanking {
  paperId: number
  paperName: string
  rankList?: RankEntry[]
}

export interface CampaignContest extends Pick<ContestRow, 'id' | 'relateActId' | 'title' | 'actStatus' | 'reserved'> {
  subjectName: string
  subjectPath: string
  examStartTime: string
  examEndTime: string
  /** The live class that explains it. */
  courseName: string
}

/** A page that advertises contests. Every `url` is a picture. */
export interface ContestCampaign {
  name?: string
  relatedActs?: CampaignContest[]
  gifts?: { name: string; url: string }[]
  giftTitle?: string
  giftDescp?: string
  tools?: { id: number; url: string; name: string; description: string; miniLink: string }[]
  products?: { id: number; url: string; name: string; classifyName: string; realPriceY: number }[]
  productTitle?: string
  productDescp?: string
  activities?: { url: string; link: string }[]
  actTitle?: string
  actDescp?: string
  materials?: { name: string; attachUrl: string }[]
  materialTitle?: string
  materialDescp?: string
}

interface Page {
  subjectPath: string
  pageNum: number
  pageSize: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewMock.ACTLIST]: Call<Page, Paged<ContestRow>>
    [api.NewMock.MYRECORD_NEW]: Call<Page & { type?: ContestKind }, Paged<ContestRecord>>
    /** `actId` is the `id` of the schedule, here and for the booking. */
    [api.NewMock.ACTLIST_DETAIL]: Call<{ actId: Id }, ContestRow>
    /** Books a contest, or takes the booking back. */
    [api.NewMock.ACTLIST_YUYUE]: Call<{ actId: Id }, null>
    [api.NewExam.MOCK_ACT_LIST]: Call<{ pageId: Id }, ContestCampaign>
    [api.NewMock.DETAIL]: Call<{ actId: Id; isNeedOver?: YesNo }, MockActivity>
    /** The introduction, HTML. */
    [api.NewMock.INTOC]: Call<{ actId: Id }, string>
    /** The unfinished attempt at one of the papers, whose ids are joined by ",". */
    [api.NewExam.ACTQUERYTEST]: Call<{ actId: Id; subjectPath: string; paperIds: string }, { paperLogId: number | '' }>
    [api.NewExam.ACTTESTEND]: Call<{ actId: Id; subjectPath: string; paperIds: string }, null>
    [api.NewMock.RANK]: Call<{ actId: Id; paperId: Id; pageNum: number; pageSize: number }, Paged<PaperRanking>>
    /** `level` is the place. */
    [api.NewMock.MYRANK]: Call<{ actId: Id; paperId: Id }, (Omit<RankEntry, 'id'> & { level: number }) | null>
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

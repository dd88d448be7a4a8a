import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'

/** The report of one finished attempt. */
export interface PaperLogReport {
  id: number
  /** The paper or knowledge point that was answered. */
  dataId: number
  paperType: number
  paperTypeName: string
  /** "U" while written answers wait for their marks. */
  checkState: 'U' | 'Y'
  totalNum: number
  rightNum: number
  errorNum: number
  workedNum: number
  unWorkedNum: number
  /** Seconds. The service spells the name so. */
  uesdTime: number
  endTime: string
  myScore: number
  paperScore: number
  /** "Y" when there is something for the error analysis. */
  showErrBtn: YesNo
  /** `ScorePoint[]` as JSON text, oldest first. */
  scoreChart: string
  /** `ReportGroup[]` as JSON text. */
  scantronInfo: string
  /** The service spells the name so. */
  sectionnTreeList: ReportSection[]
}

export interface ScorePoint {
  /** The label below the point, as in "5/16". */
  date: string
  score: number
}

/** A group of the answer card. */
export interface ReportGroup {
  tigan: string
  xiaotiList: ReportQuestion[]
}

export interface ReportQuestion {
  stId: number
  /** Empty where nobody has judged: not answered, or a written answer. */
  right: YesNo | ''
  worked: YesNo
  marked: YesNo
}

/** A knowledge point with the attempt's questions about it. */
export interface ReportSection {
  id: number
  name: string
  num: number
  rightNum: number
  /** Seconds. The service spells the name so. */
  uesdTime: number
  children: ReportSection[]
}

/** What a contest has come to, for everybody who took part. */
export interface ContestReport {
  /** From the lowest range to the highest. */
  rangeScoreList: { rangeIndex: string; userNum: number }[]
  maxScore: number
  avgScore: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewMock.ACTREPORT]: Call<{ actId: Id; paperLogId: Id }, ContestReport>
    [api.NewMock.MYRANK]: Call<{ actId: Id; paperId: Id }, { level: number } | null>
    [api.NewExam.PAPERLOGREPORT]: Call<{ id: Id }, PaperLogReport>
  }
}

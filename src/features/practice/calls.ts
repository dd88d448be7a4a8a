import type { api } from '@/config/api'
import type { Id, YesNo } from '@/core/requests/calls'
import type { WorkState } from '@/features/answering/calls'

interface Subject {
  subjectPath: string
}

/** What a list hands to the paper-start pop-up: a paper, a knowledge point or an earlier attempt. */
export interface PaperEntry {
  id?: Id
  /** What to practise, where it differs from `id`. */
  dataId?: Id
  paperType?: Id
  subjectPath?: string
  paperName?: string
  chapterTitle?: string
  /** Empty for a paper not yet begun. */
  workState?: WorkState | ''
  /** The learner's latest attempt. */
  paperLogId?: Id
  /** How many questions a practice run takes. */
  num?: Id
  /** Clears the knowledge point before it starts. */
  isRedo?: YesNo | ''
}

/** A paper of a list. */
export interface PaperRow extends PaperEntry {
  id: number
  paperType: number
  subjectPath: string
  paperName: string
  workState: WorkState | ''
  paperLogId: number | ''
  /** 1 free, 2 for enrolled learners, 3 to be bought. */
  yongtu: 1 | 2 | 3
  /** "Y" marks a paper that every learner must do. */
  necessary: YesNo
  /** The kind of its questions in words, as in "客观题". */
  paperShitiType: string
  paperYear: string
  shitiNum: number
  /** How often the learner has done the paper. */
  reTestNum: number
  /** The learner's average over the finished attempts, in percent; 0 before the first. */
  rightRate: number
}

export interface PaperDetail {
  id: number
  paperName: string
  paperType: number
  shitiNum: number
  score: number
  /** Minutes. */
  duration: number
  paperDes: string
  hideBeitiMode: YesNo
}

/** A knowledge point with what the learner has done of it. */
export interface SectionTreeNode {
  id: number
  name: string
  /** Questions in the point, those of its children included. */
  kgStCnt: number
  /** Questions done, of them right, and the share in percent. */
  stNum: number
  rightNum: number
  rightRate: number
  children: SectionTreeNode[]
}

/** The chance to pass, as the cards and curves show it. */
export interface EstimateChart {
  /** 0 until there is enough to tell. */
  lastScore: number
  unit: string
  targetRightRate: number
  /** A line of encouragement; empty for the default one. */
  tips: string
  hasEstimate: YesNo
  /** A point per day, oldest first. */
  chartList: { dateDay: string; score: number }[]
}

/** An entry of the question-bank tab. `type` is a paper type, "0" for corrections or "99" for essays. */
export interface PracticeKind {
  type: string
  name: string
  icon: string
  /** A short note below the name. */
  text?: string
}

/** What a list of papers is narrowed to; "" for all. */
export interface PaperFilter {
  paperShitiType?: '' | 'Subjective' | 'Objective' | 'Multiple' | 'Thesis'
  /** Four digits. */
  paperYear?: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewExam.TIKUHOMEMSG]: Call<
      Subject,
      {
        paperType: PracticeKind[]
        /** Extra shortcuts to the learner's records. */
        paperLog: PracticeKind[]
        /** Not empty where the exam has daily practice. */
        daily: PracticeKind[]
      }
    >
    /** The days on which the learner practised, as "2025-01-31". */
    [api.NewExam.DAILYCALENDAR]: Call<Subject & { startDate: string; endDate: string }, string[]>
    [api.NewExam.USERSECTIONLIST]: Call<
      Subject,
      {
        /** Questions that learners without a purchase may answer. */
        freeKgStCnt: number
        totalNum: number
        stNum: number
        rightRate: number
        sectionTreeResponseList: SectionTreeNode[]
      }
    >
    [api.NewExam.ESTIMATE_CHART]: Call<Subject, EstimateChart>
    [api.NewExam.PAPERLIST]: Call<
      Subject & PaperFilter & { paperType: Id; schoolId?: Id; pageNum: number; pageSize: number },
      Paged<PaperRow>
    >
    [api.NewExam.PAPERSTATE]: Call<{ paperId: Id }, { workState: WorkState | ''; paperLogId: number | '' }>
    [api.NewExam.EXAMDETAIL]: Call<{ id: Id; paperName?: string; actId?: Id }, PaperDetail>
  }
}

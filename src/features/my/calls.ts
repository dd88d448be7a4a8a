import type { api } from '@/config/api'
import type { Area } from '@/features/account/calls'

export type NoticeChoice = 'marketing' | 'service'

/** A province with its cities, or a city with its districts. */
export interface Region extends Area {
  children?: Region[]
}

export interface StudyExperience {
  startDate: string
  endDate: string
  schoolName: string
}

export interface ExamExperience {
  examDate: string
  examName: string
}

/** What a learner may write on the student card at any time. */
export interface Background {
  /** The id of a degree. */
  xueli: number | ''
  /** Hours a day. */
  studyTime: number
  /** The major. */
  zhuanye: string
  englishLevel: string
  zhuanyeLevel: string
  practiceExpr: string
}

/** Name and numbers are given once. */
export interface StudentCard extends Partial<Background> {
  decryptRealName?: string
  /** With its middle hidden. */
  hideIdentityCard?: string
  decPhone?: string
  studyExprList?: StudyExperience[]
  examExprList?: ExamExperience[]
}

export type CreditKind = 'PDU' | 'PDH'

export interface CreditRow {
  name: string
  createTime: string
  /** "Score" for credits gained. */
  type: string
  score: number
}

export interface PrivacyItem {
  title: string
  content: string
  /** "api": the learner's own record holds it. */
  contentType: string
  /** The route code, or the path, of the page that shows it. */
  contentLink?: string
  contentDesc?: string
  usePurpose: string
  useScenario: string
  platforms?: string[]
  busTypes?: string[]
}

export interface PrivacyList {
  desc?: string
  categories: { code: string; name: string; items: PrivacyItem[] }[]
}

export interface WorkWechatCode {
  qrcode: string
  title: string
  subTitle: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    // The tab
    /** Succeeds for a learner whom the maker enrols for the exam. */
    [api.NewUser.ENROLL_AUTH]: Call<{ subjectId: string }, null>
    /** The exams for which it does. */
    [api.User.ALL_BAOMING]: Call<Nothing, string[]>
    /** The classes that can be put off. */
    [api.NewUser.USER_DELAY_LOG]: Call<{ subjectPath: string }, { name: string; until: string }[]>
    [api.NewUser.HAS_ACTIVITY]: Call<{ subjectId: string }, YesNo>
    /** `cas` while there is a contest to sign up for. */
    [api.User.MOKAO_LOAD]: Call<{ classifyId: string }, { cas: boolean; title?: string; time?: string; mkUrl?: string }>

    // Notices
    [api.Comm.MARKETINGSTATE]: Call<{ date: number }, { key: string; value: YesNo }[]>
    [api.Comm.MARKETINGSETTING]: Call<Record<NoticeChoice, YesNo>, null>
    [api.User.WECHAT_HASBIND]: Call<Nothing, { data: YesNo }>
    /** The address of the learner's own code. */
    [api.User.WECHAT_BINDQRCODE]: Call<Nothing, { data: string }>
    [api.User.WECHAT_REMOVEBIND]: Call<{ isLoad: boolean }, { data: boolean }>

    // Student card and address
    [api.User.STU_LOAD_INFO]: Call<Nothing, StudentCard>
    /** The two lists travel as JSON text. */
    [api.User.STU_DO_SAVE]: Call<
      Background & { realName: string; identityCard: string; phone: string; studyExpr: string; examExpr: string },
      { data: boolean }
    >
    [api.User.ADDRESS_ALL]: Call<{ parentCode: 0 }, Region[]>
    [api.NewUser.ADDRESS_ALL]: Call<{ parentCode: 0 }, Region[]>

    [api.User.PDU_LOG]: Call<{ actType: CreditKind }, CreditRow[], { score: number | string }>
    [api.NewUser.LOAD_CODE]: Call<{ subjectPath: string; uid?: number }, { qrcodeList?: WorkWechatCode[] }[]>
    /** An answer is HTML. */
    [api.User.LOAD_HELP_CENTER]: Call<{ qaTypeId?: number }, { qaTitle: string; qaContent: string }[]>
  }
}

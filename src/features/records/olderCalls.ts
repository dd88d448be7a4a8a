import type { api } from '@/config/api'
import type { RemarkState, WorkState } from '@/features/answering/calls'
import type { OlderPaperType, OlderTestModel } from '@/features/answering/older/calls'
import type { CountedPoint, InClass } from '@/features/practice/olderCalls'

/** An attempt as the older history lists it. */
export interface TestLogRow {
  id: number
  /** The paper or knowledge point. */
  dataId: number
  paperType: OlderPaperType
  name: string
  testTypeName: string
  testModel: OlderTestModel
  paperScore: number
  /** Empty until all is handed in and read. */
  myScore: number | ''
  workState: WorkState
  endTime2S: string
}

/** An attempt whose written answers went to a teacher. */
export interface ReviewRow {
  testLogId: number
  testTypeName: string
  name: string
  testCreateTime: string
  /** Answers that are marked, and that were sent. */
  correctNum: number
  totalNum: number
}

/** Its texts are HTML. */
export interface ReviewedQuestion {
  /** The kind in words. */
  stType: string
  remarkState: RemarkState
  remarkStateName: string
  /** The material; `question` is what is asked about it. */
  tigan: string
  question: string
  introduction: string
  introductionImgArr: string[]
  subjectiveAnswer: string
  subjectiveAnswerImgArr: string[]
  myScore: string
  remark: string
  teacherAttachs?: string[]
  remarkTime: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.Exam.ERRORBOOK_LIST]: Call<InClass, CountedPoint[]>
    [api.Exam.ERRBOOK_REMOVE]: Call<InClass, null>
    /** Both answer how many right answers take a question out of the error book. */
    [api.Exam.STUSETTING_ERRCNT]: Call<Nothing, { data: number | string }>
    [api.Exam.STUSETTING_SETERRCNT]: Call<{ errCnt: string }, { data: number | string }>

    [api.Exam.SHITICOLLECT_DATALIST]: Call<InClass, CountedPoint[], { sectionTotalNum: number }>
    [api.Exam.SHITICOLLECT_REMOVE]: Call<InClass, null>

    /** `testType` is one of `paperTypes`, or empty for all. */
    [api.Exam.TESTLOG_LIST]: Call<InClass & { page: number; limit: number; testType: Id }, Paged<TestLogRow>>
    [api.Exam.TESTLOG_DELETE]: Call<{ pks: Id }, null>

    [api.Exam.TESTlOG_REVIEW_LIST]: Call<
      InClass & { 'pageInfo.page': number; 'pageInfo.limit': number },
      Paged<ReviewRow>
    >
    [api.Exam.TESTLOG_REVIEW_DETAIL]: Call<InClass & { testLogId: Id }, { data?: ReviewedQuestion[] }[]>
  }
}

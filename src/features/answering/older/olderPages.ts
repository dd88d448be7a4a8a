import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import type { OlderPaperType } from './calls'
import { ANALYSIS, type Mode } from './paperTypes'

/** What names an attempt on its way from a list over the answering page to the report. */
export interface TestKeys {
  paperType?: OlderPaperType
  testLogId?: Id
  /** The paper, as the list knows it. */
  tcId?: Id
  sectionId?: Id
  stuClassifyId?: Id
}

export interface AnsweringQuery extends TestKeys {
  mode: Mode
  title?: string
  currStId?: Id
  onlyErr?: true
  /** 2 shows the single question `testLogId`. */
  pageType?: 2
  isFromTestList?: true
  isFromTestReport?: true
  isFromTestReportChoose?: true
}

export interface ReportQuery extends TestKeys {
  fromType?: 'zuoti'
  isHideBottomBtn?: true
}

/** These two are opened as they are: `toUrlNew` would lead to their newer twins. */
export const answeringPath = (query: AnsweringQuery) => link('/sub/exam/main/test/test', query)
export const reportPath = (query: ReportQuery) => link('/sub/exam/main/testReport/testReport', query)

export const openSingleQuestion = (stId: Id) =>
  route.toUrl(
    answeringPath({ mode: ANALYSIS, paperType: 'ShitiCollection', title: '试题详情', testLogId: stId, pageType: 2 }),
  )

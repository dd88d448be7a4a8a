import type { Id } from '@/core/requests/calls'
import type { GroupReport } from './calls'

interface WordReport extends Partial<GroupReport> {
  taskId: Id
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/words/main/planSetting/planSetting': { wordBookId: Id }
    '/sub/words/main/ravelin_dagang_cihui/ravelin_dagang_cihui': {
      id: Id
      type?: string
      forceSort?: 1
      reviewDate?: string
    }
    '/sub/words/main/test_record/test_record': WordReport
    '/sub/words/main/search_danci/search_danci': { id: Id }
    '/sub/words/main/danci_detail/danci_detail': { id: Id; wordBookId: Id }
    '/sub/words/main/study_recoder/study_recoder': { id: Id; planId?: Id }
    '/sub/words/main/danci_collect/danci_collect': { id: Id }
  }
}

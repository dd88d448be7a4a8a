import { visits } from '../support/visit'

export default visits({
  'sub/words/main/home/home': {},
  'sub/words/main/choice_danci/choice_danci': {},
  'sub/words/main/planSetting/planSetting': { query: { wordBookId: 3 } },
  'sub/words/main/ravelin_dagang_cihui/ravelin_dagang_cihui': { query: { id: 1, type: 'Order', forceSort: 1 } },
  'sub/words/main/test_record/test_record': {
    query: { taskId: 1, wordBookId: 3, reciteNum: 1, reviewNum: 1, unkownNum: 2, duration: 210 },
    fromInside: true,
  },
  'sub/words/main/search_danci/search_danci': { query: { id: 3 } },
  'sub/words/main/danci_detail/danci_detail': { query: { id: 3003, wordBookId: 3 } },
  'sub/words/main/study_recoder/study_recoder': { query: { id: 3, planId: 1 } },
  'sub/words/main/danci_collect/danci_collect': { query: { id: 3 } },
})

import { paperTypes } from '@/config/kinds'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { shitisIn } from '../../service/world/bank/papers/bank'
import { subjects } from '../../service/world/exams/subjects'
import { atTheBank, visits } from '../support/visit'

const filmed = subjects.projects.areas.flatMap(shitisIn).find(({ videoId }) => videoId)!

export default visits({
  'pages/main/exam/index/index': {},
  'subView/exam/main/mockTestPaper/mockTestPaper': {},
  'subView/exam/main/pastExamPaper/pastExamPaper': {},
  'subView/exam/main/chapterExercise/chapterExercise': {},
  'subView/exam/main/paperDetails/paperDetails': { query: { paperId: idOf('第一章 启动与整合') } },
  'subView/exam/main/search/search': { as: 'free' },
  'subView/exam/main/search/searchDetails': { query: { id: filmed.id, form: 'notes' } },
  'subView/exam/main/practice/practice': {},
  'subView/exam/main/practiceDaily/practiceDaily': {},
  'subView/exam/main/calendar/calendar': {},
  'subView/exam/main/brushSett/brushSett': {},
  'subView/exam/main/brushSettColl/brushSettColl': {
    query: { paperType: paperTypes.errorBook, dataId: 0, allNumber: 18 },
  },
  'subView/exam/main/highFreqError/highFreqError': {},
  'subView/exam/main/highKnowList/highKnowList': {},
  'subView/exam/main/knowledge/knowledge': {},
  'subView/exam/main/paperList/paperList': {},
  'subView/exam/main/paperInfo/paperInfo': { query: { paperId: idOf('论医院预约平台项目的范围管理') } },
  'sub/exam/main/list/list': atTheBank,
  'sub/exam/main/highKnowList/highKnowList': atTheBank,
  'sub/exam/main/highWrongList/highWrongList': atTheBank,
  'sub/exam/main/knowList/knowList': atTheBank,
  'sub/exam/main/paperList/paperList': atTheBank,
  'sub/exam/main/chapterList/chapterList': atTheBank,
  'sub/exam/main/searchList/searchList': atTheBank,
  'sub/exam/main/paperInfo/paperInfo': { ...atTheBank, query: { id: idOf('论银行从业人员的合规意识') } },
  'sub/exam/main/tclassEdit/tclassEdit': atTheBank,
})

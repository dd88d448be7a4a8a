import { idOf } from '../../service/world/bank/shiti'
import { visits } from '../visit'

export default visits({
  'pages/main/exam/index/index': {},
  'subView/exam/main/mockTestPaper/mockTestPaper': {},
  'subView/exam/main/pastExamPaper/pastExamPaper': {},
  'subView/exam/main/chapterExercise/chapterExercise': {},
  'subView/exam/main/paperDetails/paperDetails': { query: { paperId: idOf('第一章 启动与整合') } },
})

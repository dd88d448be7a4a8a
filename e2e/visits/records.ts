import { subjects } from '../../service/world/exams/subjects'
import { atTheBank, visits } from '../support/visit'

const { id } = subjects.projects.areas[0]!
const review = {
  testTypeName: '模拟试卷',
  name: '论述题专练',
  correctNum: 1,
  totalNum: 1,
  testCreateTime: '2025-03-01 20:53',
}

export default visits({
  'subView/exam/main/errorList/errorList': {},
  'subView/exam/main/errorList/errDetail': { query: { id, sectionPath: `${id}:` } },
  'subView/exam/main/collectList/collectList': {},
  'subView/exam/main/testList/testList': {},
  'subView/exam/main/correctList/correctList': {},
  'subView/exam/main/correctInfo/correctInfo': { query: { testLogId: 50_021 } },
  'subView/exam/main/myNotes/myNotes': { query: { idx: 1 } },
  'subView/exam/main/myNotes/myNotesDetails': { query: { id: 7002 } },
  'subView/exam/main/myNotes/eBookNoteDetails': { query: { id: 701 } },
  'subView/exam/main/myQuestionsAnswers/myQuestionsAnswers': {},
  'subView/my/main/ideaList/ideaList': {},
  'sub/my_exam/main/ideaList/ideaList': {},
  'sub/my_exam/main/wrongList/wrongList': atTheBank,
  'sub/my_exam/main/collectList/collectList': atTheBank,
  'sub/my_exam/main/testList/testList': atTheBank,
  'sub/my_exam/main/correctList/correctList': atTheBank,
  'sub/my_exam/main/noteList/noteList': atTheBank,
  'sub/my_exam/main/askList/askList': atTheBank,
  'sub/my_exam/main/askAdd/askAdd': atTheBank,
  'sub/my_exam/main/correctInfo/correctInfo': {
    ...atTheBank,
    query: { testLogId: 49_004, info: JSON.stringify(review) },
  },
})

import { areas } from '../../service/world/bank/bank'
import { visits } from '../visit'

const { id } = areas[0]!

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
})

import { idOf } from '../../service/world/bank/attempts/shiti'
import { actIdOf } from '../../service/world/contests/contestIds'
import { subjects } from '../../service/world/exams/subjects'
import { DAY, dayText } from '../../service/world/time'
import { atTheBank, visits } from '../support/visit'

/** No evaluation has been taken at first; its report reads a contest's attempt just as well. */
const ranked = { paperLogId: 50006, actId: actIdOf('sprint', dayText(new Date(Date.now() - 8 * DAY))) }

export default visits({
  'sub/exam/main/knowReport/knowReport': atTheBank,
  'sub/exam/main/testReport/testReport': { query: { paperType: 'ZhenTi', testLogId: 50004 } },
  'subView/exam/main/testReport/testReport': { query: { id: 50002 } },
  'subView/exam/main/eModelReport/eModelReport': { query: { classId: 301 } },
  'subView/exam/main/eModelReportFree/eModelReportFree': {},
  'subView/exam/main/examModel/examModel': {},
  'subView/exam/main/eModelKnowledge/eModelKnowledge': { query: { sectionId: subjects.projects.areas[0]!.id } },
  'subView/land/main/evaluat/evaluat': { as: 'free' },
  'subView/exam/main/evaluationDetails/evaluationDetails': {
    query: { id: idOf('入门摸底测评'), subjectPath: '1:103:163:' },
  },
  'subView/land/main/evaComplete/evaComplete': {},
  'subView/land/main/evaReport/evaReport': { query: ranked },
})

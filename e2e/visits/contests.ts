import { idOf } from '../../service/world/bank/attempts/shiti'
import { actIdOf } from '../../service/world/contests/contestIds'
import { DAY, dayText } from '../../service/world/time'
import { atTheBank, visits } from '../support/visit'

const daysAgo = (days: number) => dayText(new Date(Date.now() - days * DAY))
const joint = actIdOf('joint', daysAgo(0))
const taken = actIdOf('sprint', daysAgo(8))

export default visits({
  'subView/exam/main/testDetails/testDetails': { query: { actId: actIdOf('sprint', daysAgo(0)) } },
  'subView/exam/main/assessmentDetails/assessmentDetails': {
    query: { actId: joint, status: 'exam', paperId: idOf('模考卷（三）') },
  },
  'subView/exam/main/ranking/ranking': { query: { actId: taken, paperId: idOf('模考卷（一）') } },
  'subView/exam/main/mockList/mockList': { query: { pageId: 1 } },
  'subView/exam/main/testCalendar/testCalendar': {},
  'subView/exam/main/examinationRecord/examinationRecord': {},
  'subView/exam/main/signUpSuccess/signUpSuccess': { query: { id: joint } },
  'subView/exam/main/examIntrod/examIntrod': { query: { actId: joint } },
  'sub/my/main/simuTest/simuTest': atTheBank,
  'sub/my/main/simuTestHis/simuTestHis': {},
  'sub/my/main/simuTestInfo/simuTestInfo': {},
})

import { visits } from '../support/visit'

export default visits({
  'subView/exam/main/test/test': { query: { paperLogId: 50004, type: 'allAnaly' } },
  'sub/exam/main/test/test': { query: { mode: 3, paperType: 'ZhenTi', testLogId: 50004 } },
})

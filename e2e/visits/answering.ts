import { visits } from '../visit'

export default visits({
  'subView/exam/main/test/test': { query: { paperLogId: 50004, type: 'allAnaly' } },
})

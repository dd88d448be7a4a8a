import { visits } from '../visit'

export default visits({
  'subView/exam/main/testReport/testReport': { query: { id: 50002 } },
})

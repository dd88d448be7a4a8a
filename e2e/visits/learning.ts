import { visits } from '../support/visit'

export default visits({
  'pages/main/course/index/index': {},
  'subView/course/main/allTasks/allTasks': { query: { classId: 301 } },
  'subView/course/main/recentStudy/recentStudy': {},
  'sub/course/kev/hideClass/hideClass': { query: { classifyId: '1:103:163:' } },
})

import { visits } from '../support/visit'

export default visits({
  'sub/my/main/readList/readList': {},
  'sub/my/main/readInfo/readInfo': { query: { courseId: 801 } },
  'sub/my/main/read/read': { query: { courseId: 801, id: 801311 } },
  'sub/my/main/readNote/readNote': {},
  'subView/course/main/cloudRead/cloudRead': {},
  'subView/course/main/cloudRead/cloudDetail': { query: { id: 701 } },
  'subView/course/main/cloudBook/cloudBook': { query: { ebookId: 701, chapterId: 70122 } },
})

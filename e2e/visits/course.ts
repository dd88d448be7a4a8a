import { visits } from '../support/visit'

const query = { courseId: 7002 }

export default visits({
  'subView/course/main/detail/detail': { query },
  'subView/course/main/materialDet/materialDet': { query },
  'subView/course/main/materialList/materialList': { query },
  'subView/course/main/lecturer/lecturer': { query: { teacherId: 1000 } },
  'sub/course/main/info/info': { query, phone: { edition: 'KEV' } },
  'sub/course/kev/make/make': {},
})

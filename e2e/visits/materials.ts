import { atTheBank, visits } from '../support/visit'

export default visits({
  'subView/doc/main/doc/doc': {},
  'pages/main/doc/index/index': atTheBank,
  'subView/doc/main/info/info': { query: { actConfId: 6 } },
  'sub/doc/main/info/info': { ...atTheBank, query: { actConfId: 23 } },
  'subView/doc/main/group/group': { query: { id: 501 } },
  'subView/doc/main/ownList/ownList': {},
  'sub/doc/main/ownList/ownList': atTheBank,
  'subView/course/main/myProfile/myProfile': {},
  'sub/course/main/myProfile/myProfile': {},
  'subView/course/main/goldExchange/goldExchange': {},
  'sub/doc/tessaro/gold/gold': atTheBank,
  'subView/course/main/dataList/dataList': {},
  'sub/doc/tessaro/dataList/dataList': atTheBank,
  'sub/doc/tessaro/preview/preview': {},
})

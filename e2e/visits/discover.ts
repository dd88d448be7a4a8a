import { visits } from '../support/visit'

export default visits({
  'pages/main/find/index/index': {},
  'subView/course/main/stuStory/stuStory': { query: { id: 1, me: 'N' }, leadsOn: true },
  'sub/find/quzo/stuStory/stuStory': { query: { id: 4, me: 'N' }, as: 'guest' },
  'subView/my/main/story/story': { query: { id: 11 } },
  'subView/promotion/main/cspm/cspm': {},
  'sub/find/tessaro/lecturer/lecturer': {},
  'sub/find/quzo/analysis/analysis': {},
  'subView/activity/main/list/list': {},
  'subView/activity/main/mylist/mylist': {},
  'subView/activity/main/rules/rules': { query: { actId: 1 } },
  'subView/activity/main/detail/detail': { query: { id: 2 } },
  'subView/activity/main/info/info': { query: { actId: 2 } },
  'subView/activity/main/submitRegister/submitRegister': { query: { actId: 1, taskId: 11 } },
  'subView/activity/main/submitDetail/submitDetail': { query: { actId: 2, taskId: 23 } },
})

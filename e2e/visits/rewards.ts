import { visits } from '../support/visit'

export default visits({
  'subView/course/main/scoreCenter/scoreCenter': {},
  'sub/gold/tessaro/comm/score/score': { as: 'free' },
  'subView/course/main/scoreDetail/scoreDetail': {},
  'sub/gold/tessaro/comm/scoreDetail/scoreDetail': { as: 'free' },
  'subView/coin/main/coinCenter/coinCenter': {},
  'subView/coin/main/coinRule/coinRule': {},
  'subView/coin/main/coinDet/coinDet': { query: { id: 8 } },
  'subView/coin/main/coinConfirm/coinConfirm': { query: { id: 2 } },
  'subView/coin/main/coinOrder/coinOrder': {},
  'subView/coin/main/coinLog/coinLog': {},
})

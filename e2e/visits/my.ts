import { qrCode } from '../../service/pictures/pictures'
import { commonQuestions } from '../../service/world/people/help'
import { visits } from '../support/visit'

const benefits = { seatId: 1376, classifyId: '1:103:163:' }

export default visits({
  'pages/main/my/index/index': {},
  'subView/my/main/set/set': {},
  'sub/my/main/set/set': { as: 'guest' },
  'subView/my/main/privacyIntro/privacyIntro': {},
  'subView/my/main/privacyCollectList/privacyCollectList': { query: { cate: 'base' } },
  'subView/my/main/privacySetting/privacySetting': {},
  'subView/my/main/studentCard/studentCard': {},
  'sub/my/main/studentCard/studentCard': { as: 'free' },
  'subView/my/main/address/address': {},
  'sub/my/main/address/address': { as: 'camper' },
  'subView/my/main/wechat/wechat': {},
  'sub/my/main/wechat/wechat': {},
  'subView/my/main/benefitsWx/benefitsWx': { query: benefits },
  'sub/my/main/benefitsWx/benefitsWx': { query: benefits, as: 'guest' },
  'subView/my/main/addWx/addWx': { fromInside: true, query: { wxLink: qrCode('adviser') } },
  'subView/my/main/harmonyAddWx/harmonyAddWx': {},
  'subView/my/main/pdu/pdu': {},
  'sub/my/main/pdu/pdu': {},
  'sub/my/main/score/score': {},
  'sub/my_zh/main/helpCenter/helpCenter': {},
  'sub/my_zh/main/helpCenter/helpCenterDetails': { fromInside: true, query: commonQuestions[2] },
  'sub/my/kev/volunteer/volunteer': {},
  'sub/my/kev/volunteer/volunteerInfo': {},
  'sub/my/kev/volunteer/volunteerSearch': {},
})

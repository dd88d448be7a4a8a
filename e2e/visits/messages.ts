import { visits } from '../support/visit'

const message = {
  id: 1,
  title: '本周学习安排',
  time: '2025-03-01 08:00:00',
  content: '两节录播 & 一次直播，完成 100%。',
}

export default visits({
  'subView/my/main/messageCenter/messageCenter': {},
  'subView/my/main/messageCenter/messageCenterDetails': {
    fromInside: true,
    query: { content: JSON.stringify(message) },
  },
  'sub/my/main/noticeList/noticeList': {},
  'sub/my/main/noticeSet/noticeSet': {},
  'subView/my/main/feedback/info': {},
  'subView/my/main/feedback/feedback': { query: { headName: '反馈' } },
  'sub/my/main/feedback/info': {},
  'sub/my/main/feedback/feedback': { query: { headName: '投诉' } },
  'sub/my/main/signUp/signUp': {},
  'subView/my/main/coachAgree/coachAgree': {},
  'subView/my/main/collectArt/collectArt': { query: { id: 4 } },
  'subView/my/main/tutoringAgreement/tutoringAgreement': { as: 'camper', query: { id: 2 } },
  'sub/course/main/coachAgree/coachAgree': { as: 'camper', query: { id: 2 } },
  'sub/my/main/coachAgree/coachAgree': {},
  'sub/my/main/collectArt/collectArt': { query: { id: 4 } },
  'subView/my/main/certificate/certificate': {},
  'sub/my/main/certificate/certificate': {},
  'sub/my/main/invite/invite': {},
  'sub/my/main/askPaper/askPaper': {},
  'sub/my/main/askPaperInfo/askPaperInfo': {},
  'sub/my/main/askList/askList': {},
  'sub/my/main/weekly/weekly': {},
  'sub/my/main/weeklyShare/weeklyShare': {},
  'sub/my/main/learningPlay/learningPlay': {},
})

import { config } from '@/config'
import { expect, type Learner } from '../support/learner'
import { isEnrolled, visits } from '../support/visit'

const webPage = `${config.hosts.wxH5Url}/mokao/index.html`

/** The page shows the text that was last opened. */
async function openText(learner: Learner) {
  if (!(await isEnrolled(learner))) return
  await learner.open('/subView/course/main/materialDet/materialDet?courseId=7002')
  await learner.tap('第四章 风险与团队')
  await learner.tap('项目管理术语中英对照手册')
  await expect(learner.top.getByRole('article')).toBeVisible()
}

export default visits({
  'pages/main/comm/webload/webload': { query: { url: webPage } },
  'pages/main/comm/webload/webload_b': { query: { url: webPage } },
  'pages/main/comm/text/text': { before: openText },
  'pages/main/comm/ad/ad': { query: { seatId: 1401 } },
  'pages/main/comm/outlink/outlink': { query: { pageCode: 'exam_index' }, leadsOn: true },
  'pages/main/comm/sign/sign': {},
})

import { config } from '@/config'
import { visits } from '../support/visit'

const webPage = `${config.hosts.wxH5Url}/mokao/index.html`

export default visits({
  'pages/main/comm/webload/webload': { query: { url: webPage } },
  'pages/main/comm/webload/webload_b': { query: { url: webPage } },
  'pages/main/comm/text/text': {},
  'pages/main/comm/ad/ad': { query: { seatId: 1401 } },
  'pages/main/comm/outlink/outlink': { query: { pageCode: 'exam_index' }, leadsOn: true },
  'pages/main/comm/sign/sign': {},
})

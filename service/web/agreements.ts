import { openHandlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { num } from '../protocol/params'
import { agreements, type Agreement } from '../world/shop/agreements'

const shown = (agreement?: Agreement) =>
  agreement
    ? page(agreement.title, html`${agreement.paragraphs.map((text) => html`<p>${text}</p>`)}`)
    : page('协议不存在', html`<p>该协议已下线。</p>`)

const byCode = (code: string) => () => shown(agreements.find((each) => each.code === code))

export default openHandlers({
  'dore/xieyi.html': byCode('USER'),
  'dore/privacy.html': byCode('PRIVACY'),
  'api/config/showProtocol': ({ params }) => shown(agreements.find(({ id }) => id === num(params['protocolId']))),
})

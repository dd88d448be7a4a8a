import { openHandlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { campaigns } from '../world/home/campaigns'

export default openHandlers({
  'act2/campaign.html': ({ params }) => {
    const campaign = campaigns[String(params['id'])]
    if (!campaign) return page('活动已结束', html`<p>感谢关注，新的活动会在首页公布。</p>`)
    return page(
      campaign.title,
      html`${campaign.lines.map((line) => html`<p>${line}</p>`)}
        <p><button onclick="bridge.switchTab('/pages/main/exam/index/index')">去刷题</button></p>`,
    )
  },
})

/*
 * Shows one campaign, looked up by the id parameter in the table of campaigns, with its steps as
 * rows and two buttons that lead back into the app.
 */
import { link } from '@/config/link'
import { openHandlers } from '../protocol/answers'
import { appButton, card, html, page, row } from '../protocol/document'
import { campaigns } from '../world/home/campaigns'

export default openHandlers({
  'act2/campaign.html': ({ params }) => {
    const campaign = campaigns[String(params['id'])]
    // An unknown id still gets a readable page instead of an error.
    if (!campaign) return page('活动已结束', html`<p>感谢关注，新的活动会在应用第一页公布。</p>`)
    return page(
      campaign.title,
      html`${card(
          campaign.about,
          campaign.steps.map(([days, name, note]) => row(name, days, note)),
        )}
        <p>${campaign.note}</p>
        ${appButton('去刷题', link('/pages/main/exam/index/index'), 'switchTab')}
        ${appButton('做一套模拟卷', link('/subView/exam/main/mockTestPaper/mockTestPaper'))}`,
    )
  },
})

import { openHandlers } from '../protocol/answers'
import { form, html, page } from '../protocol/document'
import { inlineQr } from '../pictures/pictures'
import { adviserCard, gifts } from '../world/people/gifts'
import { holderOf, shownName } from '../world/people/people'

export default openHandlers({
  /** An account ends here, at once and for good. */
  'dore/zhuxiao.html': ({ world, token, learner, params }) => {
    if (learner && params['sure'] === 'Y') learner.isCancelled = true
    if (holderOf(world, token)?.isCancelled)
      return page('账号已注销', html`<p>您的账号已注销。以后可以用同一手机号重新注册。</p>`)
    if (!learner) return page('账号注销申请', html`<p>请登录后再申请注销。</p>`)
    return page(
      '账号注销申请',
      html`<p>注销后，课程、资料、积分、优惠券和学习记录将被清空，且无法恢复。</p>
        <p>
          要注销的账号：${learner.phone.replace(/^(\d{3})\d{4}/, '$1****') || `${shownName(learner)}（ID：${learner.id}）`}
        </p>
        ${form(html`<button name="sure" value="Y">确认注销</button>`)}`,
    )
  },

  'act2/xrlb.html': ({ learner }) => {
    const adviser = html`<p>截图后用微信扫码，添加考试规划师即可领取。</p>
      <img src="${inlineQr(adviserCard)}" width="180" height="180" alt="考试规划师的二维码" />`
    return page(
      '新用户备考大礼包',
      html`${gifts.map(({ title, note }) => html`<p><strong>${title}</strong><br />${note}</p>`)}
      ${learner ? adviser : html`<p>注册并登录后，在首页领取。</p>`}`,
    )
  },
})

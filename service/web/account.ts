import { inlineQr } from '../pictures/pictures'
import { openHandlers, type Context } from '../protocol/answers'
import { appButton, form, html, page, row } from '../protocol/document'
import { mainExam } from '../world/exams/examRecords'
import { giftOf } from '../world/materials/activities'
import { receivedPage } from '../world/materials/descriptions'
import { give, hasReceivedGift } from '../world/materials/receipts'
import { adviserCard, gifts } from '../world/people/gifts'
import { endAccount, holderOf, shownName } from '../world/people/people'
import { coins } from '../world/shop/ledger'

/** The older pages name it only among what they tell every web page of themselves. */
const chosenExam = ({ classifyId, fromUrl }: Context['params']) =>
  String(classifyId || /^s([\d:]+)/.exec(String(fromUrl))?.[1] || '')

export default openHandlers({
  /** An account ends here, at once and for good. */
  'dore/zhuxiao.html': ({ world, token, learner, sent }) => {
    if (learner && sent['sure'] === 'Y') endAccount(learner)
    if (holderOf(world, token)?.isCancelled)
      return page('账号已注销', html`<p>您的账号已注销。以后可以用同一手机号重新注册。</p>`)
    if (!learner) return page('账号注销申请', html`<p>请登录后再申请注销。</p>`)
    const balance = coins.balanceOf(world, learner) / 100
    return page(
      '账号注销申请',
      html`<p>
          注销后，课程、资料、积分、优惠券${balance ? `、${balance} 澜岳币` : ''}和学习记录将被清空，且无法恢复。
        </p>
        <p>
          要注销的账号：${learner.phone.replace(/^(\d{3})\d{4}/, '$1****') || `${shownName(learner)}（ID：${learner.id}）`}
        </p>
        ${form(html`<button name="sure" value="Y">确认注销</button>`)}`,
    )
  },

  /** No WeChat is there to ask, so the learner's word counts. */
  'act2/xrlb.html': ({ world, learner, params, sent }) => {
    const gift = giftOf(world, chosenExam(params) || mainExam.path)!
    if (learner && sent['added'] === 'Y' && !hasReceivedGift(world, learner)) give(world, learner, gift)
    const adviser = html`<p>截图后用微信扫码，添加考试规划师即可领取。</p>
      <img src="${inlineQr(adviserCard)}" width="180" height="180" alt="考试规划师的二维码" />
      ${form(html`<button name="added" value="Y">已添加，领取礼包</button>`)}`
    const received = html`<p>已领取，资料在“已领资料”中。</p>
      ${appButton('查看已领资料', receivedPage(gift))}`
    return page(
      gift.actTitle,
      html`${gifts.map(({ title, note }) => row(title, '', note))}
      ${!learner ? html`<p>注册并登录后，在应用第一页领取。</p>` : hasReceivedGift(world, learner) ? received : adviser}`,
    )
  },
})

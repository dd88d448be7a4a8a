/*
 * Serves the pages behind shared links to study materials. The index only tells how to get them;
 * the detail page finds a round by the number in its path and then tests the learner's situation
 * step by step, the first match deciding text and button. Two steps change the world: a sent
 * invitation and the claim of a full group's material.
 */
import { link } from '@/config/link'
import { openHandlers } from '../protocol/answers'
import { appButton, form, html, lookAgain, page } from '../protocol/document'
import { underExam } from '../world/exams/examRecords'
import { askedActivity } from '../world/materials/activities'
import { receivedPage } from '../world/materials/descriptions'
import { hasReceived } from '../world/materials/receipts'
import { hasJoined, invite, receive, roundFor, roundView } from '../world/materials/rounds'

/** For whoever follows a friend's link or scans a poster, perhaps without the app. */
const howToGet = (path = '') => `在好友所用的应用里登录，打开“备考资料”即可免费领取${underExam(path)}。`

export default openHandlers({
  /** What the link shows that learners send to friends. */
  'zlxz/index.html': ({ params }) =>
    page('备考资料', html`<p>您的好友分享了精选备考资料。${howToGet(params['classifyId'])}</p>`),

  /** A full group has its material here; for others the learner claims it in the app. */
  'zlxz/detail*.html': ({ world, learner, path, sent }) => {
    const round = roundFor(world, learner, /\d+/.exec(path)?.[0])
    if (!round) return page('备考资料', html`<p>${howToGet()}</p>`)
    const activity = askedActivity(world, round.actConfId)
    const isGroup = activity.actType === 'Group'
    // Only the learner to whom the round belongs can invite. This runs before roundView, so the
    // numbers and names below are read after it.
    if (learner && sent['invite'] && round.learnerId === learner.id) invite(world, round)

    const { actConfId, actTitle, actState, actJoinDTOList, needNum, hasJoin } = roundView(world, learner, round)
    const names = actJoinDTOList.map(({ userName }) => userName).join('、')
    const progress = html`<p>已有 ${actJoinDTOList.length} 人参加，共需 ${needNum} 人。</p>
      <p>${names}</p>`
    const telling = (text: string, button: unknown = '') =>
      page(
        actTitle,
        html`${progress}
          <p>${text}</p>
          ${button}`,
      )
    // Visitors without a sign-in see the progress and how to get the app; everything below can
    // rely on a learner.
    if (!learner) return telling(howToGet(activity.path))
    const toReceived = appButton('查看资料', receivedPage(activity))

    if (hasJoin === 'N')
      return telling('这是好友的团。', appButton('去参团', link('/subView/doc/main/group/group', { id: round.id })))
    // Asked before expiry and state, so a learner who has the material finds the way to it
    // whatever became of the round.
    if (hasReceived(world, learner, actConfId)) return telling('资料已放入“已领资料”。', toReceived)
    if (!hasJoined(world, learner, actConfId)) return telling('这一轮已过期，返回后可以重新发起。')
    if (actState !== 'Finished') {
      const button = html`<button name="invite" value="1">${isGroup ? '邀请好友一起拼团' : '邀请好友点赞'}</button>`
      return page(actTitle, html`${progress} ${form(button)} ${lookAgain}`)
    }
    if (!isGroup) return telling('人数已满，返回后再点一次即可领取。')
    // Only a member of a finished group who has not received the material gets here; a later visit
    // ends at hasReceived above.
    receive(world, learner, round)
    return telling('拼团成功，资料已放入“已领资料”。', toReceived)
  },
})

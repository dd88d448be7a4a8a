import { openHandlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { activityOf, isFinished, ownParticipation, receive } from '../world/materials'

const appeal = { Group: '邀请好友一起拼团', Collect: '邀请好友点赞' } as Record<string, string | undefined>

export default openHandlers({
  /** What the link shows that learners send to friends. */
  'zlxz/index.html': () => page('备考资料', html`<p>您的好友分享了精选备考资料。在应用里打开“备考资料”即可领取。</p>`),

  /** Friends join one at a time. A full group has its material at once; for others the learner claims it in the app. */
  'zlxz/detail*.html': ({ world, learner, path, params }) => {
    if (!learner) return page('备考资料', html`<p>登录已失效。请重新登录后再参加活动。</p>`)
    const participation = ownParticipation(world, learner, /\d+/.exec(path)?.[0])
    const { actTitle, actType, needNum } = activityOf(world, participation.actConfId)!
    if (params['invite'] && !isFinished(world, participation)) participation.friends++

    const progress = html`<p>已有 ${participation.friends} 位好友参加，共需 ${needNum} 位。</p>`
    if (!isFinished(world, participation)) {
      const button = html`<button name="invite" value="1">${appeal[actType] ?? '邀请好友'}</button>`
      return page(
        actTitle,
        html`${progress}
          <form method="post">${button}</form>`,
      )
    }
    if (actType === 'Group') receive(world, participation)
    const next = participation.isReceived ? '资料已放入“已领取资料”。' : '人数已满，返回首页再点一次即可领取。'
    return page(
      actTitle,
      html`${progress}
        <p>${next}</p>`,
    )
  },
})

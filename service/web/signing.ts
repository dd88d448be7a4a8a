import { openHandlers } from '../protocol/answers'
import { form, html, page } from '../protocol/document'
import { num } from '../protocol/params'
import { clausesOf, headOf, openAgreements, signAgreement } from '../world/learning/tutoring'

/** WeChat's program for signatures. */
const program = { appId: 'wx0000000000000009', originId: 'gh_000000000009' }

/** The page of the app that leads on to the program; its path travels encoded twice. */
function handover(page: string, agreementId: number) {
  const path = encodeURIComponent(encodeURIComponent(`pages/sign/sign?agreement=${agreementId}`))
  return `${page}?appId=${program.appId}&originId=${program.originId}&path=${path}`
}

const nameForm = html`<p>协议要写明您的真实姓名，请先填写。</p>
  ${form(html`
    <p>
      <label>真实姓名<input name="realName" required pattern="\\D{2,}" title="请填写姓名全称" maxlength="16" /></label>
    </p>
    <button>查看协议</button>
  `)}`

export default openHandlers({
  /** Agreements are signed one after the other: first in WeChat, then the learner says so here. */
  'ucenter2/agree2/signAgree.html': ({ world, learner, params, sent }) => {
    if (!learner) return page('签订协议', html`<p>请登录后再签订协议。</p>`)
    const open = () => openAgreements(world, learner)[0]
    const asked = open()
    if (asked && sent['realName'] !== undefined) asked.realName = sent['realName'].trim()
    const realName = learner.realName || asked?.realName
    // Only now is the name for good: no page of the app changes it.
    if (asked && realName && asked.id === num(sent['signed'])) {
      learner.realName = realName
      signAgreement(world, asked, { realName, phone: learner.phone })
    }

    const next = open()
    if (!next) return page('签订协议', html`<p>您的协议已全部签订，可以返回继续学习。</p>`)
    if (!learner.realName && !next.realName) return page(next.name, nameForm)
    const app = String(params['dzqMidPage'] ?? '')
    return page(
      next.name,
      html`${[...headOf(next, learner), ...clausesOf(next)].map((line) => html`<p>${line}</p>`)}
      ${app && html`<button data-page="${handover(app, next.id)}" onclick="bridge.openPage(dataset.page)">前往签署</button>`}
      ${form(html`<button name="signed" value="${next.id}">我已完成签署</button>`)}
      ${learner.realName ? '' : form(html`<button name="realName" value="">姓名有误，重新填写</button>`)}`,
    )
  },
})

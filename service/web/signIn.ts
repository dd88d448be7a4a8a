import { inlineQr } from '../pictures/pictures'
import { handlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { learners } from '../world/people/people'
import { offerWebSignIn, webSignIns } from '../world/people/proofs'

/** The web site's sign-in: it shows a code for the app to scan and looks every two seconds whether that has happened. */
export default handlers({
  'login.html': ({ world, params }) => {
    const { code, state, learnerId } =
      webSignIns(world).find((each) => each.code === params['code']) ?? offerWebSignIn(world)
    if (state === 'confirmed') {
      return page('登录成功', html`<p>欢迎回来，${learners(world).byId(learnerId)?.nickName}</p>`)
    }
    const body = html`<meta http-equiv="refresh" content="2;url=?code=${code}" />
      <img src="${inlineQr(`LOGIN_TOKEN:${code}`)}" width="240" height="240" alt="登录二维码" />
      <p>${state === 'pending' ? '打开手机上的“我的”，点击扫一扫' : '已扫码，请在手机上确认登录'}</p>`
    return page('扫码登录网页版', body)
  },
})

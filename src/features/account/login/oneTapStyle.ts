import type { OneTapStyle } from '@/kit/phone/login'
import { config } from '@/config'
import { can } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'
import { drawingOf, type IconName } from '@/components/look/icons'
import { arc } from '@/components/look/ticks'

const terms = (page: string) => `${config.agreementHost}/dore/${page}`

/** The page belongs to the phone, which takes pictures only. */
const asPicture = (size: string, drawing: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size}">${drawing}</svg>`)}`

/** The sky of the login page. The app's icon rises in it. */
const sunrise = (colour: string) =>
  asPicture(
    '390 220',
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${colour}" stop-opacity="0"/><stop offset="1" stop-color="${colour}" stop-opacity=".14"/></linearGradient>
    <path fill="url(#sky)" d="M0 0h390v220H0z"/>
    <g transform="translate(195 219)" stroke="${colour}" stroke-linecap="round">
      <path stroke-width="2.4" d="${arc(41, 54, 70)}"/>
      <path stroke-width="1.6" opacity=".36" d="${arc(61, 92, 99)}"/>
      <path stroke-width="1.2" opacity=".2" d="${arc(91, 124, 130)}"/>
      <path opacity=".3" d="M-195 .5h390"/>
    </g>`,
  )

function button(provider: string, title: string, icon: IconName) {
  const [outline] = drawingOf(icon)
  const drawing = `<circle cx="256" cy="256" r="190" fill="#fff" stroke="#E7EBF3" stroke-width="8"/><path transform="translate(144 144) scale(.875)" fill="#121B2F" d="${outline}"/>`
  return { provider, title, iconPath: asPicture('512 512', drawing) }
}

/** How the carrier's login page looks in this app. */
export function oneTapStyle(): OneTapStyle {
  const hasWechat = !userCache.getSystemInfo().isIos && can('logInByWechat')
  return {
    picture: sunrise(config.color.mainColor),
    icon: { path: config.appInfo.icon, width: '75px', height: '75px' },
    authButton: { title: '本机号一键登录', normalColor: 'var(--main-fill)', textColor: '#fff' },
    otherLoginButton: { visible: false },
    privacyTerms: {
      defaultCheckBoxState: false,
      prefix: '我已阅读并同意',
      suffix: '并使用本机号码登录',
      privacyItems: [
        { title: '用户服务协议', url: terms('xieyi.html?from=app') },
        { title: '隐私协议', url: terms('privacy.html?from=app&ravelin=Y') },
      ],
    },
    buttons: {
      iconWidth: '70px',
      list: [
        button('code', '验证码登录', 'chat-circle-dots'),
        ...(hasWechat ? [button('weixin', '微信登录', 'wechat-logo')] : []),
        button('password', '密码登录', 'lock-key'),
      ],
    },
  }
}

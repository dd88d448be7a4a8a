import type { OneTapStyle } from '@/kit/phone/login'
import { drawingOf, type IconName } from '@/components/look/icons'
import { config } from '@/config'
import { isSelectPackName } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'

const terms = (page: string) => `${config.agreementHost}/dore/${page}`

/** The page belongs to the phone, which takes pictures only. */
function button(provider: string, title: string, icon: IconName) {
  const [outline] = drawingOf(icon)
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><circle cx="256" cy="256" r="190" fill="#F0F4FE"/><path transform="translate(144 144) scale(.875)" fill="#2560E0" d="${outline}"/></svg>`
  return { provider, title, iconPath: `data:image/svg+xml,${encodeURIComponent(picture)}` }
}

/** How the carrier's login page looks in this app. */
export function oneTapStyle(): OneTapStyle {
  const hasWechat = !userCache.getSystemInfo().isIos && !isSelectPackName(['LANYUEXUETANG'])
  return {
    icon: { path: config.appInfo.icon, width: '75px', height: '75px' },
    authButton: { title: '本机号一键登录', normalColor: config.color.mainColor, textColor: '#fff' },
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

import type { OneTapStyle } from '@/kit/login'
import { config } from '@/config'
import { isSelectPackName } from '@/core/edition'
import { userCache } from '@/core/userCache'

const terms = (page: string) => `${config.agreementHost}/dore/${page}`

const button = (provider: string, title: string) => ({
  provider,
  title,
  iconPath: `/static/images/my/login/icon_${provider}.svg`,
})

/** How the carrier's login page looks in this app. */
export function oneTapStyle(): OneTapStyle {
  const hasWechat = !userCache.getSystemInfo().isIos && !isSelectPackName(['LANYUEXUETANG'])
  return {
    icon: { path: '/icon.svg', width: '75px', height: '75px' },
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
        button('code', '验证码登录'),
        ...(hasWechat ? [button('weixin', '微信登录')] : []),
        button('password', '密码登录'),
      ],
    },
  }
}

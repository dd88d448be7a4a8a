import { sleep } from '@/kit/base/clock'
import { closeOneTapPage, isAgreementTicked, openOneTapPage, preLogin, type OneTapButton } from '@/kit/phone/login'
import { hideLoading } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { can } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { throttle } from '@/core/navigation/throttle'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { OneTapLogin } from '../calls'
import { onLoginResult, reportLogin, sendLogin } from './loginAnswer'
import { isOnLoginPage, isQuiet, keepQuiet, openLoginFor, openLoginPage, openSmsPage } from './loginPages'
import { buildLoginParams } from './loginParams'
import { oneTapStyle } from './oneTapStyle'
import { appWxLogin } from './signIn'

const longestWait = 8000

/** Whether this phone's number can log the learner in now. */
export async function appPreLogin(): Promise<boolean> {
  if (!userCache.getUserSet().network.isPhoneLogin) return false
  const isRefused = isReview() && !can('logInByOwnNumberInReview')
  const isReady = !isRefused && (await Promise.race([canPreLogin(), sleep(longestWait).then(() => false)]))
  userCache.setPageData('Login.IS_PRELOGIN', isReady)
  return isReady
}

const canPreLogin = () =>
  preLogin().then(
    () => true,
    () => false,
  )

let started: Promise<void> | null = null

/**
 * Starts a login for the current page. Whoever asks while one is open gets that one. A refused call asks nobody who is
 * logging in already, or has just turned that down.
 */
export function initiatePageLogin({ isExpired = false } = {}) {
  if (isExpired && (isOnLoginPage() || isQuiet())) return
  started ??= startLogin().finally(() => (started = null))
}

async function startLogin() {
  const isReady = await withLoading('加载中', appPreLogin(), { mask: false })
  if (!isReady) return offerOtherWays({ isNotBack: true })

  const tapped = await openOneTapPage(oneTapStyle()).catch(() => null)
  if (!tapped) return keepQuiet()
  if (tapped.result !== 'login:ok') return giveUpOneTap()
  const { openid: openId, accessToken } = tapped
  const { appId } = userCache.getSystemInfo()
  await appOneTapLogin(await buildLoginParams({ sk: '_code_', pkey: Date.now(), openId, accessToken, appId }))
}

export async function appOneTapLogin(body: OneTapLogin) {
  const isAgain = userCache.getPageData('Login.CONTINUEREG') === 'Y'
  const params = isAgain ? { ...body, continueReg: 'Y' as const } : body
  const answer = await sendLogin(() => request.post(api.Login.ONE_TAP_LOGIN, params))
  if (!answer) return
  reportLogin(answer, 'MY_ZH_login_YIJINA')
  const isCancelled = answer.resultCode === 'CANCEL_ACCOUNT'
  userCache.setPageData('Login.CONTINUEREG', isCancelled ? 'Y' : '')
  if (answer.resultCode === 'SUCCESS') void onLoginResult(answer)
  else if (isCancelled) await askToRegisterAgain()
  else giveUpOneTap()
}

async function askToRegisterAgain() {
  const { confirm } = await layer.showModal({ title: '提示', content: '该账号已注销,是否重新注册' })
  closeOneTapPage()
  if (confirm) openSmsPage()
}

function giveUpOneTap() {
  userCache.setPageData('Login.IS_PRELOGIN', false)
  closeOneTapPage()
  offerOtherWays()
}

/** On the login page they are there already. */
function offerOtherWays(options?: { isNotBack: boolean }) {
  if (isOnLoginPage()) layer.info('本机号码登录暂不可用，请换一种方式')
  openLoginPage(options)
}

/** Hears the buttons of the one-tap page. */
export function loginCallback({ code, provider }: OneTapButton) {
  hideLoading()
  throttle(() => {
    if (provider === 'weixin') return loginByWechat()
    if (code === '30006') {
      closeOneTapPage()
      openLoginPage({ isNotBack: true })
    } else if (provider === 'code' || provider === 'password') {
      openLoginFor(provider)
      closeOneTapPage()
    }
  }, 100)
}

function loginByWechat() {
  if (isAgreementTicked()) void appWxLogin()
  else layer.info('请同意服务条款')
}

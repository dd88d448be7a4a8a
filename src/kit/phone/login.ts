import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { openOtherApp } from '@/kit/frame/apps/otherApp'
import { getOwners, getSim, type WechatAccount } from '@/kit/frame/owner'
import { profile } from '@/kit/frame/profile'
import { wishes } from '@/kit/frame/screen'
import { coverPage } from '@/kit/pages/stack'
import { levels, openLayer } from '@/kit/ui/layers'
import { isOffline } from './device'

/** How the carrier's login page looks. Colours and sizes that it leaves out are the phone's. */
export interface OneTapStyle {
  /** Lies over the top of the page; the icon stands on the middle of its lower edge. */
  picture?: string
  icon?: { path: string; width?: string; height?: string }
  authButton?: { title?: string; normalColor?: string; textColor?: string }
  otherLoginButton?: { visible?: boolean; title?: string }
  privacyTerms?: {
    defaultCheckBoxState?: boolean
    prefix?: string
    suffix?: string
    privacyItems?: { title: string; url: string }[]
  }
  buttons?: { iconWidth?: string; list: { provider: string; iconPath: string; title?: string }[] }
}

export interface OneTapResult {
  /** "login:ok", or why there was no login. */
  result: string
  openid: string
  accessToken: string
}

/** "30006" is the button for other ways to log in, "30008" one of the provider buttons. */
export interface OneTapButton {
  code: '30006' | '30008'
  provider?: string
}

const OneTapSheet = defineAsyncComponent(() => import('@/kit/frame/sheets/OneTapSheet.vue'))
const WechatLogin = defineAsyncComponent(() => import('@/kit/frame/apps/WechatLogin.vue'))

let isTicked = false
let tellButton: (button: OneTapButton) => void = () => {}
let closePage = () => {}

/** Asks the carrier whether it can vouch for the number in this phone. */
export async function preLogin() {
  if (!profile.oneTap || !getSim() || isOffline()) throw new KitError('no one-tap login on this phone')
}

/**
 * Opens the carrier's login page over all pages and resolves with what the learner's tap led to. The page stays until
 * it is closed; closed before that tap, this rejects.
 */
export function openOneTapPage(style: OneTapStyle = {}): Promise<OneTapResult> {
  closePage()
  isTicked = style.privacyTerms?.defaultCheckBoxState ?? false
  return new Promise((resolve, reject) => {
    const sim = getSim()
    const events = {
      onTick: (ticked: boolean) => (isTicked = ticked),
      onLogin: () => resolve(logIn(sim)),
      onButton: (button: OneTapButton) => tellButton(button),
    }
    const props = { style, phone: sim?.phone ?? '', ...events }
    const uncoverPage = coverPage()
    const { answer, close } = openLayer(OneTapSheet, props, { z: levels.screen, ofPage: false })
    closePage = close
    wishes.isCovered = true
    void answer.then(() => {
      wishes.isCovered = closePage !== close // by the page that took this one's place
      uncoverPage()
      reject(new KitError('closed without a login', 'cancel'))
    })
  })
}

function logIn(sim: ReturnType<typeof getSim>): OneTapResult {
  if (!sim || isOffline()) return { result: 'login:fail', openid: '', accessToken: '' }
  return { result: 'login:ok', openid: sim.openid, accessToken: sim.accessToken }
}

/** Harmless when the page isn't open. */
export const closeOneTapPage = () => closePage()

export const isAgreementTicked = () => isTicked

/** There is one listener for the buttons of the page; the next one takes its place. */
export function onOneTapButton(listener: (button: OneTapButton) => void) {
  tellButton = listener
}

/** Asks WeChat who the learner is. The code is good for one login at the app's service. */
export async function authorizeWechat(): Promise<{ code: string }> {
  if (!profile.wechat) throw new KitError('WeChat is not installed', 'missing')
  const account = await openOtherApp<WechatAccount>(WechatLogin, { accounts: getOwners().wechat })
  if (!account) throw new KitError('the learner refused', 'cancel')
  return { code: account.code }
}

import { emit } from '@/kit/base/bus'
import { getCurrentPages, topPage } from '@/kit/pages/stack'
import { closeOneTapPage } from '@/kit/phone/login'
import { link } from '@/config/link'
import { homePath } from '@/core/edition/edition'
import { editionHasNewerPages } from '@/core/edition/generations'
import { route, routeModes } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'

const newerPage = link('/subView/login/main/login/login')
const smsPage = link('/sub/my_zh/main/loginSms/loginSms')

/** Pages that belong to a login, of both generations. The page beneath them has asked for it. */
const belongsToLogin = /^subView\/login\/|\/main\/(login|loginSms|authLogin|bindPhone|pwdFind|pwdSet)\//

function countLoginPages() {
  const pages = getCurrentPages()
  return pages.length - 1 - pages.findLastIndex(({ route }) => !belongsToLogin.test(route))
}

export const isOnLoginPage = () => countLoginPages() > 0

/** Lies beneath a login that was closed. It may load anew as it shows, but asks for another login only after a tap. */
let quietPage = 0
export const isQuiet = () => topPage.value?.id === quietPage
export const keepQuiet = () => void (quietPage = topPage.value?.id ?? 0)
addEventListener('click', () => (quietPage = 0), { capture: true })

/** Opens the login page. A learner who is on one already stays there. */
export function openLoginPage({ isNotBack = false } = {}) {
  if (!isOnLoginPage()) route.openAuto(editionHasNewerPages() ? newerPage : smsPage, { isNotBack })
}

/** Opens the login page for one way of logging in, in the place of another login page. */
export function openLoginFor(way: 'code' | 'password') {
  const newer = link('/subView/login/main/login/login', { loginStatus: way === 'code' ? 'register' : 'cipher' })
  const older = way === 'code' ? smsPage : link('/sub/my_zh/main/login/login')
  route.openAuto(editionHasNewerPages() ? newer : older, {
    isNotBack: true,
    gtype: isOnLoginPage() ? routeModes.inPlace : routeModes.over,
  })
}

/** A cancelled number is registered again on the older page, in every edition. */
export function openSmsPage() {
  const current = route.getPageRoute()
  const gtype = current.includes('sub/my_zh') ? routeModes.inPlace : routeModes.over
  if (current !== smsPage) route.openAuto(smsPage, { isNotBack: true, gtype })
}

/** Leaves the login for the page that asked for it, once the learner has read the message. */
export function quitLoginModule(readingTime = 1500) {
  setTimeout(() => {
    leave()
    closeOneTapPage()
  }, readingTime)
}

function isSomebodyElse() {
  const former = userCache.getPageData('Login.FORMER_PHONE')
  const { phone } = userCache.getUserInfo() ?? {}
  return Boolean(former && phone && phone !== former)
}

/** A page that was covered by the carrier's page alone stays, and shows anew when that closes. */
function leave() {
  const backUrl = userCache.getPageData('Comm.BACK_URL', true)
  const count = countLoginPages()
  // The open pages show what a former learner did.
  if (isSomebodyElse() || count === getCurrentPages().length) route.openAuto(homePath())
  else if (count) route.back(count)
  else if (!backUrl && userCache.getSystemInfo().isIos) emit('loginSuccessAfter')
  if (backUrl) route.openAuto(backUrl)
}

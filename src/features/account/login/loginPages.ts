import { watch } from 'vue'
import { emit } from '@/kit/base/bus'
import { getCurrentPages, topPage, type Page } from '@/kit/pages/stack'
import { closeOneTapPage } from '@/kit/phone/login'
import { link } from '@/config/link'
import { homePath } from '@/core/edition/edition'
import { editionHasNewerPages } from '@/core/edition/generations'
import { markPage } from '@/core/navigation/markPage'
import { route, routeModes } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'

const newerPage = link('/subView/login/main/login/login')
export const smsPage = link('/sub/my_zh/main/loginSms/loginSms')

/** Pages on which a learner logs in, of both generations. */
const logsIn = /\/main\/(login|loginSms|authLogin|bindPhone|verification)\//

const isOlder = (page?: string) => Boolean(page?.includes('sub/my_zh'))

export const isOnLoginPage = () => logsIn.test(route.getPageRoute())

let turnedDownAt = -Infinity
watch(
  topPage,
  (_, former) => {
    const isTurnedDown = former && logsIn.test(former.route) && !userCache.isLoginSync()
    turnedDownAt = isTurnedDown ? performance.now() : -Infinity
  },
  { flush: 'sync' },
)

/** The carrier's page lies over the others without being one of them. */
export const turnDown = () => void (turnedDownAt = performance.now())

/** The page beneath a login asks the services again as it shows. Their refusal must not bring the login back. */
export const wasJustTurnedDown = () => performance.now() - turnedDownAt < 2000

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
  if (current !== smsPage)
    route.openAuto(smsPage, { isNotBack: true, gtype: isOlder(current) ? routeModes.inPlace : routeModes.over })
}

let interrupted: Page | undefined

/** A login has ended by itself: after the next one the learner goes on with this page. */
export const keepThisPage = () => void (interrupted = route.getHistoryPage())

/** The account pages on top, which belong to the login, with the newer login pages that may lie below them. */
function countLoginPages() {
  const pages = getCurrentPages()
  let below = pages.length
  while (isOlder(pages[below - 1]?.route) && pages[below - 1] !== interrupted) below--
  while (pages[below - 1]?.route.startsWith('subView/login/')) below--
  return pages.length - below
}

/** Leaves the login pages for the page that asked for the login, once the learner has read the message. */
export function quitLoginModule(readingTime = 1500) {
  const count = countLoginPages()
  const isStillHere = markPage()
  setTimeout(() => {
    leave(isStillHere() ? count : 0)
    closeOneTapPage()
  }, readingTime)
}

function isSomebodyElse() {
  const former = userCache.getPageData('Login.FORMER_PHONE')
  const { phone } = userCache.getUserInfo() ?? {}
  return Boolean(former && phone && phone !== former)
}

/** A page that was covered by the carrier's page alone stays, and shows anew when that closes. */
function leave(count: number) {
  const backUrl = userCache.getPageData('Comm.BACK_URL', true)
  if (isSomebodyElse()) {
    route.openAuto(homePath()) // the open pages show what the former learner did
    return backUrl && route.openAuto(backUrl)
  }
  const isAlone = count > 0 && count === getCurrentPages().length
  if (count && !isAlone) route.back(count)
  if (backUrl) return route.openAuto(backUrl, { gtype: isAlone ? routeModes.inPlace : routeModes.over })
  if (isAlone) return route.openAuto(homePath())
  if (!count && userCache.getSystemInfo().isIos) emit('loginSuccessAfter')
}

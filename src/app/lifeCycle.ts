import { watch } from 'vue'
import { afterStartRush } from '@/kit/base/startRush'
import { coverPage, onPageLoad, type Page } from '@/kit/pages/stack'
import { onAppHide, onAppShow, onLaunch } from '@/kit/phone/app'
import { isOffline } from '@/kit/phone/device'
import { onPageEnter } from '@/core/analytics/pageEntry'
import { pageTracker } from '@/core/analytics/pageTracker'
import { pubHelper } from '@/core/edition/pubHelper'
import { userCache } from '@/core/storage/userCache'
import { isFromOtherTab } from '@/core/stores/persistence'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { watchLogs } from '@/features/player/logs/sending'
import { popPlayHelper } from '@/features/player/popPlayHelper'
import { refreshDownloadExpiry } from './downloadExpiry'
import { readyPages } from './loadView'

/** What the app does when it starts, comes to the front and leaves it. */
export function startLifeCycle() {
  onLaunch(launch)
  onAppShow(show)
  watch(isOffline, (isCutOff) => isCutOff || goOn())
  onAppHide(() => pageTracker.setPid('appHide'))
  onPageLoad((page) => setTimeout(enter, 100, page))
}

/** Ends before the first page loads, and before the first show. */
function launch() {
  pubHelper.startApp()
  popPlayHelper.registerListen()
  watch(
    () => useUserStore().userInfo.id,
    (id) => id && goOn(),
  )
  followOtherTabs()
  pageTracker.startInterceptor()
  pubHelper.dropIncompleteExam()
  if (userCache.isLoginSync()) void refreshDownloadExpiry()
  useSubjectStore().setIsSubjectListUpdate('N')
}

/** After a login or a choice of exam in another tab the page shows anew, as after a return to the app. */
function followOtherTabs() {
  const owner = () => [useUserStore().userInfo.id, useSubjectStore().subjectPath].join()
  const showAgain = () => coverPage()()
  // The other tab keeps the choice in several places, one after the other.
  watch(owner, () => isFromOtherTab() && setTimeout(showAgain, 300), { flush: 'sync' })
}

/** Only an iPhone has a store that sells inside apps. */
function restorePurchases() {
  if (userCache.getSystemInfo().isIos)
    void import('@/features/orders/applePayHelper').then(({ applePayHelper }) => applePayHelper.lygetChannel())
}

function enter(page: Page) {
  pageTracker.showFirst()
  onPageEnter(page)
}

function show() {
  pubHelper.showApp()
  setTimeout(() => pageTracker.setPid('appShow'), 1500)
  goOn()
}

/** Takes up what had to wait for the app, the network or its learner. */
function goOn() {
  startDownloads().catch((error) => console.warn('The downloads could not be taken up', error))
  if (!userCache.isLoginSync()) return
  watchLogs.uploadWaiting()
  restorePurchases()
  sendAnswers().catch((error) => console.warn('The answers that wait could not be sent', error))
}

async function sendAnswers() {
  await afterStartRush()
  const { sendLeftAnswers } = await import('@/features/answering/saving/leftAnswers')
  await sendLeftAnswers()
}

async function startDownloads() {
  await afterStartRush().then(readyPages)
  const { resumeDownloads } = await import('@/features/downloads/resumeDownloads')
  await resumeDownloads()
}

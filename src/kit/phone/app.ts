import { callEach } from '@/kit/base/callEach'
import { setPlainItem } from '@/kit/data/storage'
import { installedApp, installedVersion } from '@/kit/frame/apps/installedApp'
import { overlayTarget } from '@/kit/frame/overlay'
import { overAllPages } from '@/kit/pages/page'
import { coverPage, topPage } from '@/kit/pages/stack'
import { layers, levels } from '@/kit/ui/layers'

export { restart } from '@/kit/pages/stack'

type Listener = () => unknown

const events = { launch: new Set<Listener>(), show: new Set<Listener>(), hide: new Set<Listener>() }

/** Once, when the app starts. Its first show waits for a promise that the listener returns. */
export const onLaunch = (listener: Listener) => void events.launch.add(listener)
/** Each time the app comes to the foreground, the first start included. */
export const onAppShow = (listener: Listener) => void events.show.add(listener)
export const onAppHide = (listener: Listener) => void events.hide.add(listener)

let launched = false
let othersInFront = 0

/** For another app, or the phone's settings, that comes to the foreground. Returns what brings this app back. */
export function leaveForeground() {
  const uncoverPage = coverPage()
  if (!othersInFront++ && launched) callEach(events.hide)
  return () => {
    if (!--othersInFront && launched) callEach(events.show)
    uncoverPage()
  }
}

/** Whether a restart would take nothing along: the learner is at a tab, and nothing that they opened lies over it. */
export function isAtRest() {
  const page = topPage.value
  const isCovered = page?.popups || overAllPages.popups || layers.some(({ z }) => z >= levels.screen)
  return Boolean(page?.options.tab) && !isCovered
}

let comeBack: (() => void) | undefined

function followBrowser() {
  comeBack?.()
  comeBack = document.hidden ? leaveForeground() : undefined
}

export async function launchApp() {
  if (splash) overlayTarget.append(splash) // on a desktop it belongs inside the phone
  document.addEventListener('visibilitychange', followBrowser)
  followBrowser()
  await Promise.allSettled(callEach(events.launch))
  launched = true
  if (!othersInFront) callEach(events.show)
}

const splash = document.getElementById('splash')

/** The splash screen, drawn in `index.html`, stays until it is told to go. */
export async function closeSplash() {
  await splash?.animate({ opacity: 0 }, 200).finished
  splash?.remove()
}

/** Tells the phone that the learner agreed to the privacy terms. */
export const privacyAccepted = () => setPlainItem('kit:privacy', 'accepted')

/** The app as the phone installed it. */
export const getAppProperties = async () => ({
  name: installedApp.name,
  version: installedVersion(),
  versionCode: installedApp.versionCode,
})

/** The version of the app's own files, which a patch raises without a new installation. */
export const getResourceVersion = async () => installedVersion()

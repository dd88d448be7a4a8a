import { defineAsyncComponent, ref } from 'vue'
import { KitError } from '@/kit/base/error'
import { installedApp } from '@/kit/frame/apps/installedApp'
import { openOtherApp } from '@/kit/frame/apps/otherApp'
import { profile, type NetworkType, type Platform } from '@/kit/frame/profile'
import { readBars, screen, wishes, type Orientation } from '@/kit/frame/screen'
import { isDirect, wire } from '@/kit/network/wire'

export { installApp, type InstalledApp } from '@/kit/frame/apps/installedApp'
export { profile } from '@/kit/frame/profile'
export { pointIn } from '@/kit/frame/screen'
export type { DeviceProfile, NetworkType, Platform } from '@/kit/frame/profile'

const makers = {
  ios: { vendor: 'Apple', system: 'iOS 18.1', phone: 'iPhone 15', pad: 'iPad' },
  harmonyos: { vendor: 'HUAWEI', system: 'HarmonyOS 5.0', phone: 'Phone', pad: 'Pad' },
  android: { vendor: '', system: 'Android 14', phone: 'Phone', pad: 'Pad' },
}

export interface SystemInfo {
  platform: Platform
  system: string
  model: string
  deviceType: 'phone' | 'pad'
  deviceId: string
  deviceModel: string
  deviceBrand: string
  brand: string
  language: string
  ua: string
  appId: string
  windowWidth: number
  windowHeight: number
  screenWidth: number
  screenHeight: number
  statusBarHeight: number
  safeArea: { left: number; top: number; right: number; bottom: number; width: number; height: number }
  safeAreaInsets: { left: number; top: number; right: number; bottom: number }
  orientation: 'portrait' | 'landscape'
}

/** The phone as it is now. */
export function getSystemInfo(): SystemInfo {
  const { platform, deviceType, deviceId } = profile
  const { width, height, landscape } = screen.value
  const { top, home } = readBars()
  const model = makers[platform][deviceType]
  const brand = getVendor()
  return {
    platform,
    system: makers[platform].system,
    model,
    deviceType,
    deviceId,
    deviceModel: model,
    deviceBrand: brand,
    brand,
    language: 'zh-CN',
    ua: navigator.userAgent,
    appId: installedApp.appId,
    windowWidth: width,
    windowHeight: height,
    screenWidth: width,
    screenHeight: height,
    statusBarHeight: top,
    safeArea: { left: 0, top, right: width, bottom: height - home, width, height: height - home - top },
    safeAreaInsets: { left: 0, top, right: 0, bottom: home },
    orientation: landscape ? 'landscape' : 'portrait',
  }
}

/** Design units to pixels: 750 of them are the width of the screen. */
export const rpx2px = (units: number) => (units / 750) * screen.value.width

const onLine = ref(navigator.onLine)
for (const event of ['online', 'offline']) addEventListener(event, () => (onLine.value = navigator.onLine))

export const isOffline = () => profile.network === 'none' || !onLine.value

export const getNetworkType = async (): Promise<NetworkType> => (isOffline() ? 'none' : profile.network)

export const getVendor = () => makers[profile.platform].vendor || profile.vendor

/** The advertising id of an Android phone; other systems have none. */
export async function getOAID() {
  if (profile.platform !== 'android') throw new KitError('no OAID on this phone')
  return profile.deviceId
}

/** The advertising id of an iOS phone; empty elsewhere. */
export const getIDFA = async () => (profile.platform === 'ios' ? profile.deviceId : '')

/** Which phone this is and which sales channel the app came from. */
export const getDeviceInfo = () => ({
  channel: installedApp.channel[profile.platform] ?? '',
  deviceId: profile.deviceId,
})

/**
 * The address behind a host name. A browser can't look it up: the phone itself stands for every host of the local
 * service, and real hosts are not found.
 */
export async function getIp(host: string) {
  if (!host || isOffline() || isDirect()) throw new KitError('host not found')
  return '127.0.0.1'
}

/** Holds the screen upright or across until it is unlocked; sizes follow at once. */
export function lockOrientation(orientation: Orientation) {
  wishes.orientation = orientation
}

export function unlockOrientation() {
  wishes.orientation = ''
}

/** Hides the phone's own bars, and the browser's where it allows that. */
export function setFullScreen(on: boolean) {
  wishes.fullScreen = on
  if (screen.value.framed) return
  const change = on
    ? document.documentElement.requestFullscreen?.()
    : document.fullscreenElement && document.exitFullscreen()
  Promise.resolve(change).catch(() => undefined)
}

export const getBrightness = () => wishes.brightness

/** From 0 to 1. */
export function setBrightness(value: number) {
  wishes.brightness = value
}

/** Dark signs in the status bar for light pages, light ones for dark pages. */
export function setStatusBarStyle(style: 'dark' | 'light') {
  wishes.statusStyle = style
}

export const vibrate = (milliseconds = 15) => navigator.vibrate?.(milliseconds) ?? false

const Elsewhere = defineAsyncComponent(() => import('@/kit/frame/apps/Elsewhere.vue'))

const wechatContact = {
  title: '微信',
  icon: 'wechat-logo',
  colour: '#07a854',
  subject: '联系人名片',
  text: '在手机上，微信会在这里打开对方的名片。',
}

const storePage = {
  title: 'App Store',
  icon: 'folder-simple',
  colour: '#1f6fea',
  subject: '应用页面',
  text: '在手机上，App Store 会在这里打开该应用的页面。',
}

/** Hands an address to the phone, which opens it in its browser or in the app that knows it. */
export async function openSystemAddress(url: string) {
  if (isDirect() && /^(weixin|itms-apps):/i.test(url)) return location.assign(url)
  if (/^weixin:/i.test(url) && profile.wechat) return void openOtherApp(Elsewhere, wechatContact)
  if (/^itms-apps:/i.test(url) && profile.platform === 'ios') return void openOtherApp(Elsewhere, storePage)
  if (/^(tel|sms|mailto):/i.test(url)) return location.assign(url)
  const address = /^https?:/i.test(url) && wire(url)
  if (!address) throw new KitError('no app opens this address')
  window.open(address, '_blank', 'noopener')
}

import { nextTick } from 'vue'
import { writeClipboard } from '@/kit/phone/clipboard'
import { getNetworkType, rpx2px } from '@/kit/phone/device'
import { showToast } from '@/kit/ui/dialogs'
import { share, type ShareOptions } from '@/kit/phone/share'
import { decodeText } from './navigation/address'
import { addQiwei, openWxUrl } from './ads/contact'
import { confirmOpenThird } from './messages/confirm'
import { homePath, isSelectGroupName, isSelectPackName, isVesion } from './edition/edition'
import { editionHasNewerPages, isServedByNewer } from './edition/generations'
import { getSeatCofig, isUseTencentVod } from './exam/family'
import { addStyle, deepClone, deepMerge } from './formats/objects'
import { route } from './navigation/route'
import { test } from './formats/inputChecks'
import { userCache } from './storage/userCache'

const defaultImage = '/static/images/comm/default.png'
const barHeight = 50

const sum = (sizes: number[]) => sizes.reduce((total, size) => total + size, 0)

interface HeightOptions {
  status?: boolean
  safe?: boolean
  nav?: boolean
  unit?: boolean
}

/** Small shared operations: edition switches, sizes, texts, and what pages ask of the phone. */
export const pub = {
  isSelectPackName,
  isSelectGroupName,
  isNewApp: editionHasNewerPages,
  isNewSystem: isServedByNewer,
  isUseTencentVod,
  getSeatCofig,
  isVesion,
  isAPP: () => true,
  needApplePay: () => userCache.getSystemInfo(false).isIos && isSelectPackName(appleShops),

  // Sizes, in px

  getEleH(kind: 'top' | 'status' | 'nav' | 'safe', extra: number[] = [], withUnit = true): string | number {
    const { statusBarHeight, safeAreaInsets } = userCache.getSystemInfo()
    const heights = {
      top: barHeight + statusBarHeight,
      status: statusBarHeight,
      nav: barHeight,
      safe: safeAreaInsets.bottom,
    }
    const height = heights[kind] + sum(extra)
    return withUnit ? `${height}px` : height
  },

  getEw: (taken: number[] = [], percent = 100) =>
    ((userCache.getSystemInfo().windowWidth - sum(taken)) * percent) / 100,

  /** What is left of the screen for a page's content. */
  getPageRemH(taken: number[] = [], { status = true, safe = true, nav = true, unit = true }: HeightOptions = {}) {
    const known = userCache.getSystemInfo()
    const info = known.screenWidth > known.screenHeight ? userCache.getSystemInfo(false) : known
    const bars = [status && info.statusBarHeight, nav && barHeight, safe && info.safeAreaInsets.bottom]
    const height = info.screenHeight - sum(taken) - sum(bars.map(Number))
    return unit ? `${height}px` : height
  },

  isLargeScreen: () => userCache.getSystemInfo().windowWidth > 500,

  addUnit: (value: string | number = 'auto', unit = 'px') => (test.isNumber(value) ? `${value}${unit}` : String(value)),

  getPx(value: string | number, withUnit = false): string | number {
    const size = test.isNumber(value)
      ? Number(value)
      : String(value).endsWith('rpx')
        ? rpx2px(Number.parseInt(String(value), 10))
        : Number.parseInt(String(value), 10)
    return withUnit ? `${size}px` : size
  },

  // Texts and records

  trim(text: string, where: 'both' | 'all' | 'left' | 'right' = 'both') {
    if (where === 'all') return text.replaceAll(/\s+/g, '')
    if (where === 'left') return text.trimStart()
    return where === 'right' ? text.trimEnd() : text.trim()
  },

  /** "5" becomes "05". */
  cut2: (value: string | number) => (String(value).length < 2 ? `0${value}` : String(value)),

  /** "王小明" becomes "王*明". */
  maskUserName(name: string) {
    const letters = Array.from(name ?? '')
    if (letters.length < 3) return letters.length === 2 ? `${letters[0]}*` : name
    return `${letters[0]}${'*'.repeat(letters.length - 2)}${letters.at(-1)}`
  },

  /** A query that came as one encoded text, as outside links carry it. */
  parseSceneParams(text: string): Record<string, string> {
    const pairs = decodeText(text)
      .split('&')
      .map((pair) => pair.split('='))
    return Object.fromEntries(pairs.flatMap(([key, value]) => (key && value ? [[key, value]] : [])))
  },

  objectToArray: (record?: Record<string, unknown>) =>
    Object.entries(record ?? {}).map(([key, value]) => ({ key, value })),

  deepClone,
  deepMerge,
  addStyle,

  // The phone

  /** `msg` tells of the success only. */
  async setClipboard({ txt, msg, success }: { txt: string; msg?: string; success?: () => void }) {
    try {
      await writeClipboard(txt)
    } catch {
      return showToast({ title: '复制失败' })
    }
    showToast({ title: msg || '复制成功' })
    success?.()
  },

  /** One of the two callbacks follows when the learner agreed to leave. */
  shareWx({ success, fail = () => {}, ...options }: ShareOptions & { success?: () => void; fail?: () => void }) {
    void confirmOpenThird({
      title: '即将跳转微信',
      content: '将前往微信分享该内容，是否继续？',
      onConfirm: () => void share(options).then(success, fail),
    })
  },

  shareXhs<Options, Extra>(send: (options: Options, extra: Extra) => void, options: Options, extra: Extra) {
    void confirmOpenThird({
      title: '即将跳转小红书',
      content: '将前往小红书发布笔记，是否继续？',
      onConfirm: () => send(options, extra),
    })
  },

  confirmOpenThird,
  openWxUrl,
  addQiwei,

  sleep: (ms = 30) => new Promise<void>((resolve) => setTimeout(resolve, ms)),

  getIsNet: () =>
    getNetworkType().then(
      (type) => type !== 'none',
      () => false,
    ),

  async getNetWorkType(): Promise<'wifi' | 'none' | 'move'> {
    const type = await getNetworkType().catch(() => 'wifi')
    if (type === 'none') return 'none'
    return ['wifi', 'ethernet'].includes(type) ? 'wifi' : 'move'
  },

  /** Uncovers a page that was loading, once what it loaded is drawn. */
  async loadNextTick(page: { isPageLoad: boolean }, done?: () => void, delay = 50): Promise<void> {
    if (!page.isPageLoad) return
    await nextTick()
    await pub.sleep(delay)
    page.isPageLoad = false
    done?.()
  },

  setImgUrl: (path = '') => path || defaultImage,

  /** The same picture from the newer set. Pictures of the services have one set only. */
  setImgUrlNew(path = ''): string {
    const image = path || defaultImage
    if (image.includes('https://')) return image
    const folder = image.includes('/images/') ? 'images' : 'tabbar'
    return image.replace(`/${folder}/`, `/${folder}_new/`)
  },

  /** Goes back, or home when this is the only page. */
  goBack() {
    if (route.getCurrentPages().length > 1) return route.back()
    route.openAuto(homePath())
  },
}

/** Editions that sell through the phone maker's shop on iOS. */
const appleShops = 'LANYUE QUZO TESSAROTIKU TESSARO KEV HEXORA NUVRA BRAMEL COSTIN ZEPT GARVINE'.split(' ')

/*
 * Collects helpers used across the app in one object: imported functions, some under other names,
 * beside small ones defined here for sizes, texts and page loading. The size helpers share
 * `barHeight` and `sum`, and ask `userCache` for the screen's figures at each call instead of
 * keeping them.
 */
import { nextTick } from 'vue'
import { sleep } from '@/kit/base/clock'
import { isOffline, rpx2px } from '@/kit/phone/device'
import { config } from '@/config'
import { examFamilies } from '@/config/kinds'
import { adCommonClick, adCommonTap, adCommonUrl, openAdviserCard, openWxUrl } from '@/core/ads/contact'
import { needApplePay } from '@/core/edition/applePay'
import { isNewerVersion, isSelectPackName } from '@/core/edition/edition'
import { editionHasNewerPages, isServedByNewer } from '@/core/edition/generations'
import { chosenPath } from '@/core/exam/chosenExam'
import { showsSeat } from '@/core/exam/shownBlocks'
import { defaultImage, newerImage } from '@/core/formats/images'
import { maskUserName } from '@/core/formats/masks'
import { addStyle, deepClone, deepMerge } from '@/core/formats/objects'
import { copyText } from '@/core/messages/clipboard'
import { confirmOpenThird } from '@/core/messages/confirm'
import { shareWx, shareXhs } from '@/core/messages/sharing'
import { parseSceneParams } from '@/core/navigation/address'
import { goBack } from '@/core/navigation/goBack'
import { connectionKind } from '@/core/requests/network'
import { userCache } from '@/core/storage/userCache'
import { test } from './test'

/**
 * Height of the navigation bar in px, without the status bar above it.
 */
const barHeight = 50

const sum = (sizes: number[]) => sizes.reduce((total, size) => total + size, 0)

/**
 * What is left out counts as true. The first three each take a bar off the height; `unit` turns
 * the number into text with "px".
 */
interface HeightOptions {
  status?: boolean
  safe?: boolean
  nav?: boolean
  unit?: boolean
}

/** Small operations of all kinds. */
export const pub = {
  isSelectPackName,
  isSelectGroupName: (groups: string[] = []) => groups.includes(config.appInfo.appGroup),
  isNewApp: editionHasNewerPages,
  isNewSystem: isServedByNewer,
  // An empty path falls back to that of the chosen exam; the family is told by how the path
  // begins.
  isUseTencentVod: (path = '') => (path || chosenPath()).startsWith(examFamilies.projects),
  /** "N" where the service hides an ad seat for the chosen exam. */
  getSeatCofig: (seatId: string | number) => (showsSeat(seatId) ? 'Y' : 'N'),
  isVesion: isNewerVersion,
  isAPP: () => true,
  needApplePay,
  setImgUrl: (path = '') => path || defaultImage,
  setImgUrlNew: newerImage,
  maskUserName,
  parseSceneParams,
  deepClone,
  deepMerge,
  addStyle,
  shareWx,
  shareXhs,
  confirmOpenThird,
  openWxUrl,
  adCommonTap,
  adCommonClick,
  adCommonUrl,
  addQiwei: openAdviserCard,
  sleep,
  // Async in form only: the state is read at the moment of the call.
  getIsNet: async () => !isOffline(),
  getNetWorkType: connectionKind,
  goBack,

  // Sizes, in px

  getEleH(kind: 'top' | 'status' | 'nav' | 'safe', extra: number[] = [], withUnit = true): string | number {
    const { statusBarHeight, safeAreaInsets } = userCache.getSystemInfo()
    const heights = {
      top: barHeight + statusBarHeight,
      status: statusBarHeight,
      nav: barHeight,
      safe: safeAreaInsets.bottom,
    }
    // With a status bar of 24, "top" and an extra of [10] give 50 + 24 + 10, so "84px", or the
    // number 84 without the unit.
    const height = heights[kind] + sum(extra)
    return withUnit ? `${height}px` : height
  },

  // The percentage applies to what remains after `taken`: a window 400 wide with [40] taken at 50
  // gives 180.
  getEw: (taken: number[] = [], percent = 100) =>
    ((userCache.getSystemInfo().windowWidth - sum(taken)) * percent) / 100,

  /** What is left of the screen for a page's content. */
  getPageRemH(taken: number[] = [], { status = true, safe = true, nav = true, unit = true }: HeightOptions = {}) {
    const known = userCache.getSystemInfo()
    // When the first answer is wider than it is tall, the figures are asked for again with
    // `false`, and the height comes from that second answer.
    const info = known.screenWidth > known.screenHeight ? userCache.getSystemInfo(false) : known
    const bars = [status && info.statusBarHeight, nav && barHeight, safe && info.safeAreaInsets.bottom]
    // A bar switched off is `false` in the list, which `Number` turns into 0. On a screen 800
    // high, with bars of 24, 50 and 34 and [100] taken, 592 is left.
    const height = info.screenHeight - sum(taken) - sum(bars.map(Number))
    return unit ? `${height}px` : height
  },

  isLargeScreen: () => userCache.getSystemInfo().windowWidth > 500,

  // Numeric text gets the unit as well, so "12" becomes "12px", while "auto" or "50%" comes back
  // as it is.
  addUnit: (value: string | number = 'auto', unit = 'px') => (test.isNumber(value) ? `${value}${unit}` : String(value)),

  getPx(value: string | number, withUnit = false): string | number {
    // Plain numbers keep their fraction, but text with a unit is cut to whole digits: "12.5" gives
    // 12.5 and "12.5px" gives 12. Only "rpx" is converted to the screen's scale.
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

  objectToArray: (record?: Record<string, unknown>) =>
    Object.entries(record ?? {}).map(([key, value]) => ({ key, value })),

  /** `msg` tells of the success only. */
  async setClipboard({ txt, msg, success }: { txt: string; msg?: string; success?: () => void }) {
    // `success` runs only if the copy succeeded. An empty `msg` is passed on as undefined, just
    // like a missing one.
    if (await copyText(txt, msg || undefined)) success?.()
  },

  /** Uncovers a page that was loading, once what it loaded is drawn. */
  async loadNextTick(page: { isPageLoad: boolean }, done?: () => void, delay = 50): Promise<void> {
    // A page already uncovered is left alone, and `done` is not called for it.
    if (!page.isPageLoad) return
    await nextTick()
    // The flag falls only after Vue has updated the page and the delay has passed; lowering it
    // earlier could show content half drawn.
    await sleep(delay)
    page.isPageLoad = false
    done?.()
  },
}

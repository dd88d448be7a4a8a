/*
 * Gives templates one object with formatting, sizes and tap handling. Many members are functions
 * taken straight from `pub`; called here, they would see `view` as `this`, so they must not rely
 * on it. The tap members read their settings from the data attributes of the tapped element.
 */
import { previewImage } from '@/kit/media/media'
import { rpx2px } from '@/kit/phone/device'
import { config } from '@/config'
import { isReview } from '@/core/edition/review'
import { highlight } from '@/core/formats/highlight'
import { formatPrice, priceUnit } from '@/core/formats/price'
import { durationText } from '@/core/formats/time'
import { route, type RouteOptions } from '@/core/navigation/route'
import { throttle } from '@/core/navigation/throttle'
import { userCache } from '@/core/storage/userCache'
import { pub } from './pub'
import { time } from './time'

type TapHandler = (event: Event, ...more: unknown[]) => void

/** What templates call while they render. */
export const view = {
  color: config.color,
  setImgUrl: pub.setImgUrl,
  setImgUrlNew: pub.setImgUrlNew,
  trim: pub.trim,
  goBack: pub.goBack,
  getEleH: pub.getEleH,
  getEw: pub.getEw,
  getPageRemH: pub.getPageRemH,
  isSelectPackName: pub.isSelectPackName,
  isSelectGroupName: pub.isSelectGroupName,
  needApplePay: pub.needApplePay,
  isAPP: pub.isAPP,
  isLargeScreen: pub.isLargeScreen,
  openWxUrl: pub.openWxUrl,
  parseSceneParams: pub.parseSceneParams,
  setPrice: formatPrice,
  setPriceUnit: priceUnit,
  // `_mode` is ignored, but it keeps `colour` in fourth place for callers.
  hightLightText: (html: string, key: string, _mode?: string, colour?: string) => highlight(html, key, colour),
  secondsFormatTime: durationText,
  date: (value: string | number | null | undefined, format = 'Y-M-D') => time.formatTime(value, format),

  toUrl: (event: Event, handler?: TapHandler, ...more: unknown[]) => openFrom(event, route.toUrl, handler, more),
  toUrlNew: (event: Event, handler?: TapHandler, ...more: unknown[]) => openFrom(event, route.toUrlNew, handler, more),

  throttle(event: Event, handler?: TapHandler, ...more: unknown[]) {
    // Inside the method, `throttle` is the imported function, not this member. A `data-repeat`
    // that is missing, zero or not a number gives 500.
    throttle(() => handler?.(event, ...more), Number(dataOf(event)['repeat']) || 500)
  },

  rpx2px: (value: number, withUnit = true) => (withUnit ? `${rpx2px(value)}px` : rpx2px(value)),
  // Knows a single name, "isCheck"; any other gives false.
  getCache: (name: string) => name === 'isCheck' && isReview(),
  adapterHtml: (html?: string) => html || '',
  // Takes one address or a list of them; `flat` makes a list of either.
  previewImage: (images: string | string[]) => previewImage([images].flat(), 0),

  isPadAndLandscape() {
    const { deviceType, orientation } = userCache.getSystemInfo(false)
    return deviceType === 'pad' && orientation === 'landscape'
  },
}

/**
 * Spreading undefined gives an empty object, so an event without an element is harmless here. Call
 * it while the event is being handled, as browsers clear `currentTarget` afterwards.
 */
const dataOf = (event: Event) => ({ ...(event.currentTarget as HTMLElement | null)?.dataset })

function openFrom(
  event: Event,
  open: (url: string, options: RouteOptions) => void,
  handler: TapHandler | undefined,
  more: unknown[],
) {
  // `data-url` is the target, and the element's other data attributes become the options, with
  // text as their values.
  const { url, ...options } = dataOf(event)
  if (url) open(url, options as RouteOptions)
  // Runs after the page was asked to open, and also when there is no address at all.
  handler?.(event, ...more)
}

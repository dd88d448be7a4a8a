import { rpx2px } from '@/kit/phone/device'
import { previewImage } from '@/kit/media/media'
import { config } from '@/config'
import { isReview } from '@/core/edition/review'
import { pub } from '@/core/pub'
import { route, type RouteOptions } from '@/core/navigation/route'
import { throttle } from '@/core/navigation/throttle'
import { time } from './time'
import { userCache } from '@/core/storage/userCache'

interface PriceOptions {
  isUnit?: boolean
  /** 1 puts the unit before the number, anything else behind it. */
  place?: number
  unit?: string
}

const coin = '澜岳币'
const unitFor = ({ place = 1, unit }: PriceOptions) => unit ?? (place === 1 ? '￥' : '元')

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
  date: (value: string | number | null | undefined, format = 'Y-M-D') => time.formatTime(value, format),

  /** In the store's review, prices stand in the maker's coins. */
  setPrice(price: number | string, options: PriceOptions = {}): string {
    if (Number(price) === 0) return '免费'
    if (options.isUnit === false) return String(price)
    if (isReview()) return `${price}${coin}`
    const unit = unitFor(options)
    return (options.place ?? 1) === 1 ? `${unit}${price}` : `${price}${unit}`
  },

  setPriceUnit: (options: PriceOptions = {}) => (isReview() ? coin : unitFor(options)),

  toUrl: (event: Event, handler?: TapHandler, ...more: unknown[]) => openFrom(event, route.toUrl, handler, more),
  toUrlNew: (event: Event, handler?: TapHandler, ...more: unknown[]) => openFrom(event, route.toUrlNew, handler, more),

  throttle(event: Event, handler?: TapHandler, ...more: unknown[]) {
    throttle(() => handler?.(event, ...more), Number(dataOf(event)['repeat']) || 500)
  },

  rpx2px: (value: number, withUnit = true) => (withUnit ? `${rpx2px(value)}px` : rpx2px(value)),
  getCache: (name: string) => name === 'isCheck' && isReview(),
  adapterHtml: (html?: string) => html || '',
  previewImage: (images: string | string[]) => previewImage([images].flat(), 0),

  secondsFormatTime(duration: number | string): string {
    if (!duration) return ''
    return String(duration).includes(':') ? String(duration) : time.secondsFormatTime(Number(duration))
  },

  /** Marks a keyword in HTML, in its texts only: a key such as "span" or "nbsp" must not touch the markup. */
  hightLightText(html: string, key: string, _mode = 'max', colour = '#0c5ad3'): string {
    if (!html || !key) return html
    const text = escapeHtml(key)
    const pattern = escapePattern(text).replaceAll('&amp;', '&(?:amp;)?')
    const mark = `<span style="color:${colour};background:yellow">${text}</span>`
    return html.replaceAll(new RegExp(`<[^>]*>|(${pattern})|&#?\\w+;`, 'gi'), (all, found?: string) =>
      found ? mark : all,
    )
  },

  isPadAndLandscape() {
    const { deviceType, orientation } = userCache.getSystemInfo(false)
    return deviceType === 'pad' && orientation === 'landscape'
  },
}

const dataOf = (event: Event) => ({ ...(event.currentTarget as HTMLElement | null)?.dataset })

function openFrom(
  event: Event,
  open: (url: string, options: RouteOptions) => void,
  handler: TapHandler | undefined,
  more: unknown[],
) {
  const { url, ...options } = dataOf(event)
  if (url) open(url, options as RouteOptions)
  handler?.(event, ...more)
}

const escapePattern = (text: string) => text.replaceAll(/[\\^$.*+?()[\]{}|]/g, String.raw`\$&`)
const escapeHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

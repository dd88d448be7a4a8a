import { rpx2px } from '@/kit/phone/device'
import { addStyle } from '@/core/formats/objects'

export type AdStyle = string | Record<string, string>

/** The style that a page gives an ad, whose sizes may count 750 units to the width of the screen. */
export const toCss = (style: AdStyle) =>
  String(addStyle(style, 'string')).replaceAll(/([\d.]+)rpx/g, (_, units) => `${rpx2px(Number(units))}px`)

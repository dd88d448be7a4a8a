/*
 * Opens a product from the older lists and writes the price on its card.
 */
import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import { isCoinPrice, priceText } from '@/features/orders/prices'
import type { OlderProduct } from './olderCalls'

export function openOlderProduct({ newDetail, skuId, classifyId, packId }: OlderProduct) {
  // `??` replaces only a missing pack; a `packId` of 0 is passed on as 0.
  const query = { skuId, classifyId, packId: packId ?? '' }
  if (newDetail === 'Y') route.toUrl(link('/sub/course/main/productInfoNew/productInfoNew', query))
  else route.toUrl(link('/sub/course/main/productInfo/productInfo', query))
}

/** The price as the cards of the older lists write it. */
export function cardPrice(product: OlderProduct) {
  // Only a coin price of 0 is caught here; other prices go to `priceText`, whatever the amount.
  if (isCoinPrice(product) && product.iosRealPrice === 0) return '免费'
  return priceText(product, product.realPrice2Y, product.iosRealPrice2Y)
}

import { link } from '@/config/link'
import { needApplePay } from '@/core/edition/applePay'
import { formatPrice } from '@/core/formats/price'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { useSubjectStore } from '@/core/stores/subject'
import type { Product } from '@/features/product/calls'

/** On an iPhone a course costs coins of its shop; what the shop doesn't have shows no price. */
export function priceOf({ realPrice2Y, virtualGoods, canIosBuyFlag, iosRealPrice, iosRealPrice2Y }: Product): string {
  if (!needApplePay() || virtualGoods === 'N') return formatPrice(realPrice2Y)
  if (iosRealPrice === 0) return '免费'
  return canIosBuyFlag === 'Y' ? `${iosRealPrice2Y}澜岳币` : ''
}

export function openProduct({ skuId, classifyId, packId }: Product) {
  const exam = classifyId || useSubjectStore().subjectPath
  route.toUrl(link('/subView/course/main/productInfo/productInfo', { skuId, classifyId: exam, packId: packId || 0 }))
}

export const openProductList = (query: { productType?: string; productTag?: Id; title: string }) =>
  route.toUrl(link('/subView/course/main/productList/productList', query))

/*
 * Shares a product to a WeChat chat as a card whose web address leads into a mini program.
 * `linkOf` picks the app, path and query, the service turns them into the address, and `toWxMp`
 * puts that on the card with the product's name and picture. Without an address nothing is shared
 * and the learner gets a message.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { can } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'
import { shareWx } from '@/core/messages/sharing'
import { markPage } from '@/core/navigation/markPage'
import { request } from '@/core/requests/request'
import type { ProductDetail } from '../../calls'
import type { OlderProductPage } from './useOlderProduct'

/**
 * A product type without an entry is sent as 0, and so is a sku that has not loaded.
 */
const shareTypes: Record<string, number | undefined> = { Zhibo: 1, Video: 2, Study: 3, free: 4, ZhiboOpen: 5 }

/** One picture: WeChat takes neither a list of addresses nor a film. */
export const shareImageOf = (product: ProductDetail['product']) =>
  product?.banner || product?.bannerUrl?.split(',')[0] || config.shareImage

/** The product's page in the edition's own mini program, or else in the maker's. */
function linkOf({ face, query, productSku }: OlderProductPage) {
  const { wxAppId, mainWxAppId } = config.appInfo
  const { skuId, classifyId, packId } = query
  if (can('shareOwnMiniProgram')) {
    const path = face.isWeb
      ? link('/sub/course/main/productInfoNew/productInfoNew')
      : link('/sub/course/main/productInfo/productInfo')
    return { appId: wxAppId, path, query: `skuId=${skuId}&classifyId=${classifyId}&packId=${packId}` }
  }
  // The query below carries two ids: `id` is the `skuId` the page was opened with, `mid` the id of
  // the loaded sku.
  const { id = '', productType = '' } = productSku.value ?? {}
  const page = face.isWeb ? 'productDetailNew' : 'productDetail'
  return {
    appId: mainWxAppId,
    path: `/pagesB/${page}/${page}`,
    query: `id=${skuId}&mid=${id}&type=${shareTypes[productType] ?? 0}`,
  }
}

export async function toWxMp(page: OlderProductPage) {
  // Must be taken before the request, so that the check after it can tell whether the learner has
  // left the page; the share then does not open over another one.
  const isStillHere = markPage()
  const address = await request.model(api.Comm.TEN_URL_LINK, linkOf(page))
  if (!isStillHere()) return
  if (!address?.data) return layer.info('跳转微信失败')
  const product = page.productDetail.value?.product
  const card = { title: product?.name, imageUrl: shareImageOf(product), href: address.data }
  shareWx({ provider: 'weixin', scene: 'WXSceneSession', type: 0, ...card })
}

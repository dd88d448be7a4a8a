import { computed, reactive, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import type { Generation } from '@/config/pages'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { isCoinPrice, priceText, type yuanForms } from '@/features/orders/prices'
import type { CouponOffer, ProductDetail } from './calls'

export interface BannerItem {
  type: 'image' | 'video'
  value: string
}

function bannerItemsOf(product: ProductDetail['product']): BannerItem[] {
  if (!product) return []
  const pictures = [product.banner || [], product.bannerUrl ? product.bannerUrl.split(',') : []].flat()
  const items = pictures.map((value): BannerItem => ({ type: 'image', value }))
  return product.videoUrl ? [...items, { type: 'video', value: product.videoUrl }] : items
}

/** The product that a page's query names, and the steps that load it. Each page chains them in its own order. */
export function useProduct(generation: Generation) {
  const query = reactive({ skuId: '', classifyId: '', packId: '' })
  onLoad((written) => {
    const {
      skuId = '',
      classifyId = '',
      packId = '',
    } = readQuery<'/subView/course/main/productInfo/productInfo'>(written)
    Object.assign(query, { skuId, classifyId, packId: packId === 'null' ? '' : packId })
  })
  const ofSku = () => ({ skuId: query.skuId })

  const productDetail = shallowRef<ProductDetail>()
  /** Of the last answer, while there is no product to show. */
  const errorCode = shallowRef('')
  let newest = 0

  async function loadProductDetail() {
    const mine = ++newest
    errorCode.value = ''
    const { resultCode, model } = await request.post(api.NewCourse.PRODUCT_DETAIL, ofSku())
    if (mine !== newest) return
    if (resultCode === 'SUCCESS' && model) productDetail.value = model
    else if (!productDetail.value) errorCode.value = resultCode
  }

  const services =
    generation === 'newer'
      ? useAnswer(api.NewCourse.PACKAGEFW, () => ({ ...ofSku(), ziliao: 'Y' as const }))
      : useAnswer(api.Course.PRODUCT_RESOURCE_LIST, ofSku)
  const trials = useAnswer(api.NewCourse.LOOKCOURSE, ofSku, layer.info)
  const coupons = useAnswer(api.NewCourse.COUPON_COUPONLIST, ofSku, layer.info)

  const productSku = computed(() => productDetail.value?.productSku)
  const productCoupons = computed(() => coupons.data.value ?? [])
  const receivedCoupon = computed(() => productCoupons.value.findLast(({ received }) => received === 'Y'))

  async function loadProductCoupons() {
    if (generation === 'older' || !isCoinPrice(productDetail.value ?? {})) await coupons.load()
  }

  async function receiveCoupon({ id }: CouponOffer) {
    if (!userCache.isLoginSync(true)) return
    const { resultCode, resultMsg } = await request.post(api.NewCourse.COUPON_GETCOUPON_BYID, { couponId: id })
    if (resultCode === 'SUCCESS') await loadProductCoupons()
    else layer.info(resultMsg)
  }

  const isFree = computed(() => productSku.value?.realPrice === 0)

  /** The price before or after the coupon that the learner holds, as a place writes it. */
  function priceOf(amount: 'originAmount2y' | 'finalAmount2y', form?: keyof typeof yuanForms) {
    const detail = productDetail.value
    if (isFree.value) return '免费'
    if (!detail || !productSku.value) return ''
    const yuan = receivedCoupon.value?.[amount] ?? productSku.value.showPayPrice2Y
    return priceText(detail, yuan, detail.iosRealPriceDescp, form)
  }

  const validity = computed(() => {
    const until = productSku.value?.effectTimeStrategy === 'TimeLimitDay' ? '' : '至'
    return `到期时间：购买后${until}${productSku.value?.effectTimeValueStr ?? ''}有效`
  })

  return {
    generation,
    query,
    productDetail,
    productSku,
    errorCode,
    validity,
    isFree,
    isOpenClass: computed(() => productSku.value?.skuType === 'ZhiboOpen'),
    isBooked: computed(() => productDetail.value?.appoint === 'Y'),
    isBought: computed(() => productDetail.value?.buy === 'Y'),
    teacher: computed(() => productDetail.value?.teachers?.map(({ showName }) => `${showName}  `).join('') ?? ''),
    bannerItems: computed(() => bannerItemsOf(productDetail.value?.product)),
    serviceList: computed(() => services.data.value ?? []),
    servicesState: services.state,
    trialLessons: computed(() => trials.data.value ?? []),
    productCoupons,
    receivedCoupon,
    priceOf,
    receiveCoupon,
    loadProductDetail,
    loadProductServices: services.load,
    loadTrialLessons: trials.load,
    loadProductCoupons,
  }
}

export type ShownProduct = ReturnType<typeof useProduct>

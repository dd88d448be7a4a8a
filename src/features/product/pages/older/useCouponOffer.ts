import { computed, ref, shallowRef } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { time } from '@/core/formats/time'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { userCache } from '@/core/storage/userCache'
import { isCoinPrice } from '@/features/orders/prices'
import type { CouponOffer } from '../../calls'
import type { ShownProduct } from '../../useProduct'
import type { Face } from './face'

const OFFERED_ON = 'Comm.FIRST_AD_COUPON'

/** The pop-up that offers a coupon: by itself once a day, and whenever the learner asks for one. */
export function useCouponOffer(product: ShownProduct, { isWeb }: Face) {
  const offered = shallowRef<CouponOffer>()
  const showAdv = ref(false)
  const isShown = computed({
    get: () => showAdv.value && (isWeb || !isCoinPrice(product.productDetail.value ?? {})),
    set: (show) => (showAdv.value = show),
  })

  function advOpen(coupon: CouponOffer) {
    offered.value = coupon
    showAdv.value = true
  }

  async function getCouponList() {
    await product.loadProductCoupons()
    const coupon = product.productCoupons.value.findLast(({ received }) => received !== 'Y')
    const today = time.getCurrentTime('YMD')
    if (!coupon || !product.productDetail.value || getStorageSync(OFFERED_ON) === today) return
    setStorageSync(OFFERED_ON, today)
    advOpen(coupon)
  }

  /** A guest is offered it again after the login. */
  const getCouponById = oneAtATime()(async () => {
    if (!isWeb && !userCache.isLoginSync()) setStorageSync(OFFERED_ON, '')
    await product.receiveCoupon(offered.value!)
    showAdv.value = false
  })

  return { offered, isShown, advOpen, getCouponList, getCouponById }
}

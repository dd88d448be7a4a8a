import { ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { openWxUrl } from '@/core/ads/contact'
import { act } from '@/core/analytics/act'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { isReview } from '@/features/orders/prices'
import type { OlderProductPage } from './useOlderProduct'

/** Taking a free product: by a booking or by a sign-up, each followed by the edition's own welcome. */
export function useSignUp({ face, query, productDetail, productSku, isOpenClass, loadNetworkData }: OlderProductPage) {
  const { isOnTop } = usePage()
  const once = oneAtATime()
  const asksFirst = face.isNuvra && !face.isWeb
  const popup = ref<'' | 'apply' | 'booked' | 'adviser'>('')
  let isOpenLive = false

  /** Asks whether to take the product; `asBooking` left out keeps the way of the question before. */
  function applyOpen(asBooking = isOpenLive) {
    isOpenLive = asBooking
    popup.value = 'apply'
  }

  function applyConfirm() {
    popup.value = ''
    return isOpenLive ? book() : signUp()
  }

  function leadToAdviser(isBooking: boolean) {
    const [forBooking, forSignUp] = face.isHwzept ? ['1077', '1078'] : ['1068', '1067']
    const midPage = isBooking
      ? { midPageSeat: forBooking, midPageType: 'yy' }
      : { midPageSeat: forSignUp, midPageType: 'bm' }
    openWxUrl({ needLogin: false, needMidPage: true, ...midPage })
  }

  const book = once(async () => {
    if (!userCache.isLoginSync(true)) return
    const params = { skuId: query.skuId, classifyId: productDetail.value?.classifyChain }
    const { resultCode, resultMsg } = await request.post(api.Course.OPENLIVE_APPOINT_ADD, params)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    if (!isOnTop()) return
    if (face.isKEVNUVRA) leadToAdviser(true)
    else popup.value = face.isTessAroTiku ? 'adviser' : 'booked'
    void loadNetworkData()
  })

  function welcome() {
    if (face.isKEVNUVRA) leadToAdviser(isOpenClass.value)
    else if (!face.isTessAroTiku || isReview()) route.openAuto('/sub/course/kev/make/make')
    else if (face.isWeb) route.toLaunchMiniProgramWx()
    else popup.value = 'adviser'
  }

  const signUp = once(async () => {
    if (!userCache.isLoginSync(true)) return
    act.visit({ key: 'KEV_MY_BIJ' })
    const plan = isOpenClass.value && { planId: productSku.value?.extraInfoDto?.planId }
    const call = request.post(api.Course.FREE_COURSE_MAKE, { skuId: query.skuId, classifyId: '', ...plan })
    if (!(await expectSuccess('玩命加载中', call)) || !isOnTop()) return
    welcome()
    void loadNetworkData()
  })

  function begin(asBooking: boolean) {
    if (!userCache.isLoginSync(true)) return
    if (asksFirst) applyOpen(asBooking)
    else void (asBooking ? book() : signUp())
  }

  function openWxMini() {
    popup.value = ''
    route.toLaunchMiniProgramWx()
  }

  return {
    popup,
    applyOpen,
    applyConfirm,
    openWxMini,
    toAppoint: () => begin(true),
    freeCourseMakeAction: () => begin(false),
  }
}

export type SignUp = ReturnType<typeof useSignUp>

import { ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { consultAdviser } from '@/core/ads/contact'
import { act } from '@/core/analytics/act'
import { can } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { confirmsSignUp, leadToAdviser } from '@/features/live/signUp'
import type { OlderProductPage } from './useOlderProduct'

/** Taking a free product: by a booking or by a sign-up, each followed by the edition's own welcome. */
export function useSignUp({ face, query, productDetail, productSku, isOpenClass, loadNetworkData }: OlderProductPage) {
  const { isOnTop } = usePage()
  const once = oneAtATime()
  const asksFirst = can('confirmBookings') && !face.isWeb
  const isBookedShown = ref(false)
  const isAdviserOffered = ref(false)

  const book = once(async () => {
    if (!userCache.isLoginSync(true)) return
    const params = { skuId: query.skuId, classifyId: productDetail.value?.classifyChain }
    const { resultCode, resultMsg } = await request.post(api.Course.OPENLIVE_APPOINT_ADD, params)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    if (!isOnTop()) return
    if (can('meetAdviserAfterBooking')) leadToAdviser(true)
    else if (can('consultInMiniProgram')) isAdviserOffered.value = true
    else isBookedShown.value = true
    void loadNetworkData()
  })

  function welcome() {
    if (can('meetAdviserAfterBooking')) leadToAdviser(isOpenClass.value)
    else if (!can('consultInMiniProgram') || isReview()) route.openAuto(link('/sub/course/kev/make/make'))
    else if (face.isWeb) consultAdviser()
    else isAdviserOffered.value = true
  }

  const signUp = once(async () => {
    if (!userCache.isLoginSync(true)) return
    act.visit({ key: 'KEV_MY_BIJ' })
    const plan = isOpenClass.value && { planId: productSku.value?.extraInfoDto?.planId }
    const call = request.post(api.Course.FREE_COURSE_MAKE, { skuId: query.skuId, classifyId: '', ...plan })
    if (!(await expectSuccess('玩命加载中', call))) return
    if (!isOnTop()) return
    welcome()
    void loadNetworkData()
  })

  const take = (asBooking: boolean) => (asBooking ? book() : signUp())

  async function applyOpen(asBooking: boolean) {
    if (await confirmsSignUp()) await take(asBooking)
  }

  function begin(asBooking: boolean) {
    if (userCache.isLoginSync(true)) void (asksFirst ? applyOpen(asBooking) : take(asBooking))
  }

  return {
    isBookedShown,
    isAdviserOffered,
    applyOpen,
    toAppoint: () => begin(true),
    freeCourseMakeAction: () => begin(false),
  }
}

export type SignUp = ReturnType<typeof useSignUp>

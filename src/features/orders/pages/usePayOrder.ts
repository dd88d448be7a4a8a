import { computed, ref, shallowRef } from 'vue'
import { sleep } from '@/kit/base/clock'
import { onLoad, onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { loginHelper } from '@/features/account/loginHelper'
import type { FirstStep, OrderEntry } from '../calls'
import { useOrderCoupons } from './useOrderCoupons'

export const WAIT = '加载中,请稍候'

/** Why there is nothing to pay any more. Once it is paid, the service tells what was bought and what it has opened. */
export interface Outcome {
  text: string
  order: OrderEntry | null
  firstSteps: FirstStep[]
}

/** An order that waits to be paid. It loads anew at every show, which is how the page learns of the payment. */
export function usePayOrder() {
  const isNewer = useIsNewerPage()
  const { isOnTop } = usePage()
  let tradeNo = ''
  const order = shallowRef<OrderEntry>()
  const outcome = shallowRef<Outcome>()
  const isFailed = ref(false)
  const endTime = useAnswer(api.NewCourse.LOADORDER_ENDTIME, () => ({ outTradeNo: tradeNo }), tell)
  const channels = useAnswer(api.NewCourse.PAY_PAYMENT, () => ({ orderId: tradeNo }), tell)
  const coupons = useOrderCoupons(() => tradeNo, isNewer, tell)
  let newest = 0
  let reading: Promise<void> | undefined

  /** Why the order itself can't be paid stands on the page. */
  async function tell(refusal: string) {
    await reading
    if (!outcome.value && !isFailed.value) layer.info(refusal)
  }

  async function loadOrder() {
    const mine = ++newest
    isFailed.value = false
    const call = request.post(api.NewCourse.LOADBYOLD_TRADENO, { autoUseCoupon: 'N', oldTradeNo: tradeNo })
    const { resultCode, resultMsg, model, extraDataMap } = await (order.value ? withLoading(WAIT, call) : call)
    if (mine !== newest) return
    if (resultCode === 'SUCCESS' && model) {
      order.value = model
      outcome.value = undefined
    } else if (resultCode === 'SUCCESS' || isLost(resultCode)) {
      isFailed.value = true
      layer.info(resultMsg)
    } else {
      // Most likely it has been paid.
      void loginHelper.refreshLearner()
      outcome.value = { text: resultMsg, order: model, firstSteps: extraDataMap?.firstSteps ?? [] }
    }
  }

  async function loadCoupons() {
    coupons.clear()
    if (isNewer) await sleep(100)
    // Back from paying, the coupon is used, and the price without it would stand there.
    if (order.value) await reading
    if (!outcome.value) await coupons.load()
  }

  const load = () => Promise.all([(reading = loadOrder()), endTime.load(), channels.load(), loadCoupons()])

  onLoad((query) => void (tradeNo = readQuery<'/subView/course/main/payInfo/payInfo'>(query).tradeNo ?? ''))
  onShow(load)
  refreshOnPull(load, 1000)

  const state = computed(() => {
    if (outcome.value) return undefined
    // An order that can't be read again may have been paid meanwhile.
    if (isFailed.value || coupons.isLost.value) return 'failed'
    return order.value ? undefined : 'loading'
  })

  return {
    isNewer,
    tradeNo: () => tradeNo,
    order,
    outcome,
    coupons,
    load,
    loadIfOnTop: () => isOnTop() && load(),
    state,
    channels: computed(() => channels.data.value ?? []),
    secondsLeft: computed(() => endTime.data.value?.data),
    amount: computed(() => {
      if (coupons.isPriceOpen.value) return ''
      return coupons.choice.value.finalPriceY || (order.value?.mainOrder.realPriceYuanStr ?? '')
    }),
  }
}

export type PayableOrder = ReturnType<typeof usePayOrder>

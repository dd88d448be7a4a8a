import { computed, reactive, ref, watch } from 'vue'
import { usePage } from '@/kit/pages/page'
import { showModal } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { isReview } from '@/core/edition/review'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { loginHelper } from '@/features/account/loginHelper'
import type { PayBody } from '../calls'
import { WAIT, type PayableOrder } from './usePayOrder'

export const INSTALMENTS = '2'

const channelPages = {
  0: { path: api.NewCourse.WX_MWEB, title: '微信支付' },
  1: { path: api.NewCourse.ALI_H5PAY, title: '支付宝支付' },
  4: { path: api.NewCourse.JD_H5PAY, title: '京东支付' },
} as const

type ChannelPage = (typeof channelPages)[keyof typeof channelPages]

/** From the terms and the choice of a channel to that channel's page. In the store's review, coins pay instead. */
export function usePayment({ tradeNo, order, channels, coupons, amount, load }: PayableOrder) {
  const { isOnTop } = usePage()
  const leave = useLeave()
  const paysInCoins = computed(isReview)
  const isAgreed = ref(false)
  const channelKey = ref(-1)
  const agreement = reactive({ show: false, html: '' })
  const instalments = reactive({ show: false, terms: {} as Record<string, string>, payTip: '' })
  const once = oneAtATime()

  // The terms were worked out for the former price.
  watch(amount, () => (instalments.show = false))

  const payBody = (): PayBody => ({ orderId: order.value!.mainOrder.id, transferPay: 'Y', ...coupons.fields() })

  async function showAgreement() {
    const { resultCode, resultMsg, model } = await request.post(api.NewCourse.GATEWAY_AGREEMENT, {
      outTradeNo: tradeNo(),
    })
    if (resultCode === 'SUCCESS') Object.assign(agreement, { show: true, html: model?.data ?? '' })
    else layer.info(resultMsg)
  }

  function acceptAgreement() {
    isAgreed.value = true
    agreement.show = false
  }

  /** A channel is a third party: its page gets none of the app's parameters. */
  async function openChannel({ path, title }: ChannelPage, more: Partial<PayBody> = {}) {
    const answer = await expectSuccess(WAIT, request.post(path, { ...payBody(), ...more }))
    instalments.show = false
    if (answer?.model && isOnTop()) route.openAuto(answer.model.data, { title, isParam: false, gtype: routeModes.web })
  }

  async function offerInstalments() {
    const answer = await expectSuccess(WAIT, request.post(api.NewCourse.ALI_HUABEI, payBody()))
    if (!answer?.model) return
    Object.assign(instalments, { show: true, terms: answer.model.termInfo ?? {}, payTip: answer.extraDataMap?.payTip })
  }

  async function payInCoins() {
    const body = { outTradeNo: tradeNo(), price: order.value!.mainOrder.realPrice, ...coupons.fields() }
    if (!(await expectSuccess(WAIT, request.post(api.NewCourse.VELQ_PAY, body)))) return
    void loginHelper.refreshLearner()
    await showModal({ content: '购买成功', showCancel: false })
    leave()
  }

  async function pay() {
    if (!isAgreed.value) return layer.info('请先阅读并同意《澜岳网培训说明》')
    if (!amount.value) {
      layer.info('价格加载中')
      return load() // a coupon's check may have been lost, and the price with it
    }
    if (paysInCoins.value) return payInCoins()
    const code = channels.value[channelKey.value]?.payment
    if (code === INSTALMENTS) return offerInstalments()
    const page = Object.entries(channelPages).find(([known]) => known === code)?.[1]
    return page ? openChannel(page) : layer.info('请选择支付方式')
  }

  return {
    paysInCoins,
    isAgreed,
    channelKey,
    agreement,
    instalments,
    showAgreement,
    acceptAgreement,
    pay: once(pay),
    payInTerms: once((termNum: string) => openChannel(channelPages[1], { termNum })),
  }
}

import { computed, ref, shallowRef } from 'vue'
import { onLoad, onShow } from '@/kit/pages/page'
import { config } from '@/config'
import { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { expectHere } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import type { EnvelopeOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useUserStore } from '@/core/stores/user'
import { loginHelper } from '@/features/account/loginHelper'
import { onIosPayCompleted, payWithApple } from '../applePayHelper'

/** Coins for money, in the iPhone's store. The older page preselects the pack that covers an order. */
export function useCoinRecharge() {
  const isNewer = useIsNewerPage()
  const user = useUserStore()
  const { appId } = config.appInfo
  const offer = shallowRef<EnvelopeOf<typeof api.User.LOAD_RECHARGE_LANYUEBI>>()
  const state = ref<'loading' | 'failed' | undefined>('loading')
  const prices = computed(() => offer.value?.extraDataMap?.priceList ?? [])
  const subsCur = ref(0)
  const isConfirming = ref(false)
  let payLyb = 0

  async function loadList() {
    if (!offer.value) {
      const answer = await request.post(api.NewUser.LOAD_RECHARGE_LANYUEBI, { appId })
      if (answer.resultCode === 'SUCCESS') offer.value = answer
    }
    state.value = offer.value ? undefined : 'failed'
  }

  function preselect() {
    const payAmount = payLyb - (user.userInfo.lanYueBi ?? 0)
    const covering = prices.value.findIndex(({ priceAmount }) => priceAmount >= payAmount)
    subsCur.value = Math.max(0, covering)
  }

  async function refresh() {
    if (!(await loginHelper.getUserInfo())) layer.info('获取信息失败')
    await loadList()
    if (!isNewer) preselect()
  }

  onLoad((query) => {
    payLyb = Number(readQuery<'/sub/my/main/lybRecharge/lybRecharge'>(query).payLyb) || 0
    if (isNewer) void Promise.all([loadList(), loginHelper.refreshLearner()])
  })
  if (!isNewer) onShow(refresh)
  onIosPayCompleted(() => {
    layer.info('充值成功')
    return refresh()
  })

  const toBuy = oneAtATime()(async () => {
    isConfirming.value = false
    const product = offer.value?.model
    const price = prices.value[subsCur.value]
    if (!product || !price) return layer.info('暂无数据')
    const call = request.post(api.NewCourse.BUY_PRODUCT, {
      type: 'Product',
      skuId: product.id,
      classifyId: product.stuBelongClassifyId,
      appId,
      iosBuyFlag: 'Y',
      iosRechargePrice: price.priceAmount,
      repeatBuy: 'Y',
    })
    const order = await expectHere('', call)
    const productId = order?.extraDataMap?.iosProductId
    if (order?.model && productId) await payWithApple(productId, order.model.data)
  })

  const balance = computed(() => user.userInfo.lanYueBiYuanStr || '0')
  return { isNewer, state, balance, prices, subsCur, isConfirming, retry: isNewer ? loadList : refresh, toBuy }
}

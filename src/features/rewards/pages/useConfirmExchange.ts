import { computed, ref, shallowRef } from 'vue'
import { getStorageSync, removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { randomText } from '@/core/analytics/randomText'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route, routeModes } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { placeOf } from '@/features/orders/placeOf'
import { useDelivery } from '@/features/orders/useDelivery'
import { useCoinNames } from './mall'

export function useConfirmExchange(askToConfirm: () => void) {
  const { page, alive } = usePage()
  const { id: productId = '' } = readQuery<'/subView/coin/main/coinConfirm/coinConfirm'>(page.query)
  const { coinName, loadNames } = useCoinNames()
  const offer = useAnswer(api.NewCoin.PREEXCHANGE, () => ({ productId }))
  const { address, noAddress, load: loadAddress } = useDelivery()
  const lacksAddress = ref(false)
  const result = shallowRef<{ exchangeTips?: string }>()

  onLoad(offer.load)

  const retry = () => Promise.all([offer.load(), loadAddress(), loadNames()])
  refreshOnPull(retry)

  const addressText = computed(() => (address.value ? placeOf(address.value) : ''))

  function submit() {
    if (result.value) return
    if (addressText.value || offer.data.value?.isVirtual) askToConfirm()
    else lacksAddress.value = true
  }

  // An exchange keeps its key, over a restart too, until the service has said yes: sent again, it costs nothing.
  const keyPlace = `EXCHANGE_KEY_${productId}_${userCache.getUserInfo()?.id ?? ''}`
  const openKey = () => String(getStorageSync(keyPlace))
  let requestKey = ''
  /** An exchange whose reply was lost may itself have taken the last piece or the coins: asking again tells. */
  const maySubmit = computed(() => Boolean(offer.data.value?.canExchange || openKey()))

  const exchange = oneAtATime()(async () => {
    requestKey = openKey() || requestKey || randomText(16)
    setStorageSync(keyPlace, requestKey)
    const answer = await expectSuccess('', request.post(api.NewCoin.EXCHANGE, { productId, requestKey }))
    if (!answer) return
    removeStorageSync(keyPlace)
    if (!alive.value) return layer.info('兑换成功')
    result.value = answer.model ?? {}
  })

  function finish() {
    result.value = undefined
    route.openAuto(link('/subView/coin/main/coinOrder/coinOrder'), { gtype: routeModes.inPlace })
  }

  return {
    offer: offer.data,
    state: offer.state,
    address,
    addressText,
    noAddress,
    coinName,
    maySubmit,
    lacksAddress,
    result,
    retry,
    editAddress: () => route.toUrl(link('/sub/my/main/address/address')),
    submit,
    exchange,
    finish,
  }
}

import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import type { GoldMaterial } from '../calls'

interface Options {
  /** Shows the document of a material that the learner owns. */
  openDocument: (url: string) => void
  /** Offers the exchange. */
  offer: () => void
}

const successSeconds = 5

/** Exchanges gold for study materials. What the learner owns opens at once. */
export function useGoldMaterial({ openDocument, offer }: Options) {
  const balance = ref(0)
  const chosen = shallowRef<GoldMaterial>()
  const price = computed(() => chosen.value?.price ?? 0)
  const isEnough = computed(() => balance.value >= price.value)
  const isExchanged = ref(false)
  let isBusy = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const fail = (message: string) => layer.info(message || '网络出错了，请重试')

  async function loadGoldAccount(): Promise<boolean> {
    if (!userCache.isLoginSync()) return false
    const { resultCode, resultMsg, model } = await request.post(api.NewDoc.MY_GOLD_ACCOUNT)
    if (resultCode === 'SUCCESS') balance.value = model?.surplusAmount ?? 0
    else fail(resultMsg)
    return resultCode === 'SUCCESS'
  }

  async function show({ id }: GoldMaterial) {
    const owned = await request.post(api.NewDoc.VERIFY_ACT_DOC, { id })
    if (owned.resultCode !== 'SUCCESS') return fail(owned.resultMsg)
    if (!(await loadGoldAccount())) return
    const url = owned.model === 'Y' && owned.extraDataMap?.url
    if (url) openDocument(url)
    else offer()
  }

  /** A second tap must neither pay twice nor change what is being paid for. */
  async function once(work: () => Promise<unknown>) {
    if (isBusy || !userCache.isLoginSync(true)) return
    isBusy = true
    await work().finally(() => (isBusy = false))
  }

  const choose = (material: GoldMaterial) =>
    once(() => {
      chosen.value = material
      return show(material)
    })

  const exchange = () =>
    once(async () => {
      const material = chosen.value!
      if (!isEnough.value) return route.toUrlNew('/sub/course/main/scoreCenter/scoreCenter')
      const { resultCode, resultMsg } = await request.post(api.NewDoc.GOLD_EXCHANGE, { id: material.id })
      if (resultCode !== 'SUCCESS') return fail(resultMsg)
      celebrate()
      await show(material)
    })

  function celebrate() {
    endSuccess()
    isExchanged.value = true
    timer = setTimeout(endSuccess, successSeconds * 1000)
  }

  function endSuccess() {
    clearTimeout(timer)
    isExchanged.value = false
  }
  onScopeDispose(endSuccess)

  return { balance, price, isEnough, isExchanged, loadGoldAccount, choose, exchange, endSuccess }
}

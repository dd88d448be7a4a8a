import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import type { Generation } from '@/config/pages'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { GoldMaterial } from './calls'

interface Options {
  generation: Generation
  openDocument: (url: string) => unknown
  /** What was paid for opens in place of the success pop-up, and nothing is offered without a balance. */
  opensAtOnce?: boolean
}

const successSeconds = 5

const goldCentres = {
  newer: link('/subView/course/main/scoreCenter/scoreCenter'),
  older: link('/sub/gold/tessaro/comm/score/score'),
}

/** Exchanges gold for study materials. What the learner owns opens at once. */
export function useGoldExchange({ generation, openDocument, opensAtOnce }: Options) {
  const { isOnTop } = usePage()
  const balance = ref(0)
  const chosen = shallowRef<GoldMaterial>()
  const price = computed(() => chosen.value?.price ?? 0)
  const isEnough = computed(() => balance.value >= price.value)
  const isWarm = ref(false)
  const isSuccess = ref(false)
  const limmitSeconds = ref(successSeconds)
  let timer: ReturnType<typeof setInterval> | undefined

  async function loadGoldAccount() {
    if (!userCache.isLoginSync()) return false
    const { resultCode, resultMsg, model } = await request.post(api.NewDoc.MY_GOLD_ACCOUNT)
    if (resultCode === 'SUCCESS') balance.value = model?.surplusAmount ?? 0
    else layer.info(resultMsg)
    return resultCode === 'SUCCESS'
  }

  /** The address of the document: empty while the learner doesn't own it, null when the service can't say. */
  async function verifyDoc({ id }: GoldMaterial) {
    const { resultCode, resultMsg, model, extraDataMap } = await request.post(api.NewDoc.VERIFY_ACT_DOC, { id })
    if (resultCode === 'SUCCESS') return (model === 'Y' && extraDataMap?.url) || ''
    layer.info(resultMsg)
    return null
  }

  /** The balance is asked for again: gold may have been earned or spent since the page opened. */
  async function selectFile(material: GoldMaterial) {
    if (!userCache.isLoginSync(true)) return
    chosen.value = material
    const url = await verifyDoc(material)
    if (url === null || !isOnTop()) return
    if (url) return openDocument(url)
    isWarm.value = (await loadGoldAccount()) || !opensAtOnce
  }

  async function doExchange() {
    if (!userCache.isLoginSync(true)) return
    isWarm.value = false
    if (!isEnough.value) return route.openAuto(goldCentres[generation])
    const material = chosen.value!
    const call = request.post(api.NewDoc.GOLD_EXCHANGE, { id: material.id })
    const { resultCode, resultMsg } = await withLoading('', call)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    void loadGoldAccount()
    const url = opensAtOnce && (await verifyDoc(material))
    if (!isOnTop()) return
    if (url) openDocument(url)
    else showSuccess()
  }

  function showSuccess() {
    closeSuccess()
    limmitSeconds.value = successSeconds
    isSuccess.value = true
    timer = setInterval(() => (limmitSeconds.value ? limmitSeconds.value-- : closeSuccess()), 1000)
  }

  function closeSuccess() {
    clearInterval(timer)
    isSuccess.value = false
  }
  onScopeDispose(closeSuccess)

  // A second tap must neither pay twice nor change what is being paid for.
  const alone = oneAtATime()
  const shown = { balance, price, isEnough, isWarm, isSuccess, limmitSeconds }
  return { ...shown, loadGoldAccount, selectFile: alone(selectFile), doExchange: alone(doExchange), closeSuccess }
}

import { computed, ref, shallowRef } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { can } from '@/core/edition/edition'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { loadPaperInfo } from '@/features/answering/older/attempts'
import type { PaperInfo, PaperRights } from '@/features/answering/older/calls'
import type { Mode } from '@/features/answering/older/paperTypes'
import { useOlderPaperStart } from '@/features/answering/older/useOlderPaperStart'
import { openPayment } from '@/features/orders/ordering'

/** One paper before it is begun. Who has no right to it may buy it, or is asked to enrol. */
export function usePaperStart() {
  const { page, isOnTop } = usePage()
  const { paperId = '' } = readQuery<'/sub/course/main/practice/practice'>(page.query)
  const once = oneAtATime()
  const info = shallowRef<PaperInfo | null>(null)
  const isPageLoad = ref(true)
  const refusal = ref<string>()
  const state = computed(() => (info.value ? undefined : isPageLoad.value ? 'loading' : 'failed'))

  async function loadShitiInfo() {
    isPageLoad.value = true
    const { model, resultCode, resultMsg } = await loadPaperInfo({ paperId })
    isPageLoad.value = false
    info.value = model
    refusal.value = isLost(resultCode) ? undefined : resultMsg
  }
  onLoad(loadShitiInfo)

  const authorityBuyShow = ref(false)
  const authorityShow = ref(false)
  const skuId = ref(0)

  function popStudentOrToProduct(rights: PaperRights) {
    const price = info.value?.courseDiscountPriceYuanStr || String(info.value?.realPrice2Y ?? '')
    skuId.value = rights.skuId
    if (!can('buyCourses')) layer.info('此试卷是学员专用')
    else if (price && price !== '0') authorityBuyShow.value = true
    else authorityShow.value = true
  }

  const { start } = useOlderPaperStart({ replaces: true, onRefused: popStudentOrToProduct })

  const authorityBuyOnly = once(async () => {
    authorityBuyShow.value = false
    const answer = await expectSuccess('加载中,请稍候', request.post(api.Exam.BUY_PAPER, { paperId: info.value!.id }))
    if (answer?.model && isOnTop()) openPayment(answer.model.data, 'older')
  })

  const doTest = once((mode: Mode) => start(info.value!, mode))

  return { info, state, refusal, skuId, authorityBuyShow, authorityShow, loadShitiInfo, doTest, authorityBuyOnly }
}

import { ref, watch } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { can } from '@/core/edition/edition'
import { usePageList } from '@/core/loading/usePageList'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import type { OlderOpenClass } from '../calls'
import { liveHelper } from '../liveHelper'
import { confirmsSignUp, leadToAdviser } from '../signUp'

function tocourseDetail({ skuId, classifyId, packId = 0 }: OlderOpenClass) {
  if (!can('openProducts')) return
  route.toUrl(link('/sub/course/main/productInfo/productInfo', { skuId, classifyId, packId }))
}

/** The coming or the past open classes of the chosen exam. They are booked here, and entered from their product. */
export function useOlderOpenClasses() {
  const { page, isOnTop } = usePage()
  const classifyId = userCache.getExamClass()?.classifyId ?? ''
  const tab = ref(page.query['subsIdx'] === '2' ? 1 : 0)
  const appointSuccess = ref(false)

  const paging = usePageList({
    url: () => (tab.value ? api.User.ALL_CLASS : api.User.NOW_CLASS),
    param: { classifyId, versionId: 1 },
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 10,
    endRule: 'shortPage',
    keyOf: ({ skuId }: OlderOpenClass) => skuId,
    onFail() {},
  })
  watch(tab, paging.resetList)
  // Classes are booked on their product's page, too.
  onShow(paging.getList)

  function afterBooking() {
    if (can('consultInMiniProgram')) appointSuccess.value = true
    else if (can('meetAdviserAfterBooking')) leadToAdviser(true)
  }

  async function book(row: OlderOpenClass) {
    if (!(await liveHelper.goAppointment({ skuId: row.skuId, planId: row.planId, classifyId }))) return
    paging.changeRow(row, { appoint: 'Y' })
    if (isOnTop()) afterBooking()
  }

  async function act(row: OlderOpenClass) {
    if (row.currentStatus === 'Completed') return tocourseDetail(row)
    if (!userCache.isLoginSync(true)) return
    if (row.currentStatus === 'Living') return book(row)
    if (row.appoint === 'Y') return
    if (!can('confirmBookings') || (await confirmsSignUp())) await book(row)
  }

  return { tab, paging, appointSuccess, act, tocourseDetail }
}

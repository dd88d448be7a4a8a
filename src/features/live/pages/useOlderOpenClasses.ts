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

/** It costs nothing, and its product's page is the only way into the class: so it opens where no product else does. */
const tocourseDetail = ({ skuId, classifyId, packId = 0 }: OlderOpenClass, open = route.toUrl) =>
  open(link('/sub/course/main/productInfo/productInfo', { skuId, classifyId, packId }))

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

  /** Where no adviser comes first, a class that is on air opens. */
  function afterBooking(row: OlderOpenClass) {
    if (can('consultInMiniProgram')) appointSuccess.value = true
    else if (can('meetAdviserAfterBooking')) leadToAdviser(true)
    else if (row.currentStatus === 'Living') tocourseDetail(row, route.openAuto)
  }

  async function book(row: OlderOpenClass) {
    if (!(await liveHelper.goAppointment({ skuId: row.skuId, planId: row.planId, classifyId }))) return
    paging.changeRow(row, { appoint: 'Y' })
    if (isOnTop()) afterBooking(row)
  }

  async function act(row: OlderOpenClass) {
    if (row.currentStatus === 'Completed') return tocourseDetail(row)
    if (!userCache.isLoginSync(true)) return
    const isLiving = row.currentStatus === 'Living'
    if (row.appoint === 'Y') return isLiving ? tocourseDetail(row) : undefined
    if (isLiving) return book(row)
    if (!can('confirmBookings') || (await confirmsSignUp())) await book(row)
  }

  return { tab, paging, appointSuccess, act, tocourseDetail }
}

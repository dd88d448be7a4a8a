import { computed } from 'vue'
import { onReady } from '@/kit/pages/page'
import { adHelper } from '@/core/ads/adHelper'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { adCommonClick, needsAdviser, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The offer of an adviser under an evaluation's report. */
export function useReportAdviser(weChat: () => AddWechatPopup) {
  const opensCode = can('addAdviserByCode')
  const seatId = adviserSeat('evaluation')
  const envId = () => useSubjectStore().subjectPath
  const { seat, items, load, tellEmpty } = useAdSeat({ seatId, envId })
  const isOffered = computed(needsAdviser)
  onReady(() => isOffered.value && load())

  function addAdviser() {
    if (!userCache.isLoginSync(true)) return
    const [adviser] = items.value
    if (!adviser?.url) tellEmpty()
    else if (opensCode) adCommonClick(seat.value, weChat(), () => weChat().openQwMask({}, seatId, envId()))
    else adHelper.go(adviser, { qiwei: true })
  }

  return { isOffered, addAdviser }
}

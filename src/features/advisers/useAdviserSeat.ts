import { adCommonTap, type AddWechatPopup } from '@/core/ads/contact'
import { userCache } from '@/core/storage/userCache'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The seat that leads to an adviser, in editions where one enrols through an adviser. */
export function useAdviserSeat(seatId: number) {
  const { items, seat, load, tellEmpty } = useAdSeat({ seatId, envId: () => userCache.getExamClass()?.classifyId })

  function add(popup: AddWechatPopup) {
    const [first] = items.value
    if (first && first.url !== '') adCommonTap(seat.value, popup)
    else tellEmpty()
  }

  return { items, load, add }
}

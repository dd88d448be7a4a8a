import type { Ref } from 'vue'
import { adHelper } from '@/core/ads/adHelper'
import type { AdItem } from '@/core/ads/adTrack'
import type { AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The adviser who floats over the received materials. */
export function useMaterialAdviser(seatId: string, weChat: Readonly<Ref<AddWechatPopup | null>>) {
  const subject = useSubjectStore()
  const { seat, items, load, tellEmpty } = useAdSeat({ seatId, envId: () => subject.subjectPath })

  function askAdviser() {
    const item = seat.value.content?.[0] as AdItem | undefined
    if (!userCache.isLoginSync(true)) {
      layer.info('请登录')
      return adHelper.track('ForceLogin', item?._ec ?? '', item?._en ?? '')
    }
    if (!item) return
    if (can('addAdviserByCode')) weChat.value!.openQwMask({}, seatId, subject.subjectPath)
    else adHelper.go(item, { qiwei: true })
  }

  return { seat, items, load, tellEmpty, askAdviser }
}

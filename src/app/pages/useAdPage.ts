import { computed } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { adHelper } from '@/core/ads/adHelper'
import type { AdItem } from '@/core/ads/adTrack'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageQuery } from '@/core/navigation/address'
import { userCache } from '@/core/storage/userCache'

/** An advertisement on a page of its own. */
export function useAdPage() {
  const { seatId = '', classifyId, envId: given } = usePageQuery<'/pages/main/comm/ad/ad'>()
  const envId = classifyId || given || userCache.getExamClass()?.classifyId
  const seat = useAnswer(api.Comm.LOAD_CONTENT, () => (Number(envId) === 0 ? { seatId } : { seatId, envId }))

  const ad = computed<AdItem>(() => (seat.data.value?.content || [])[0] ?? {})
  const state = computed(() => {
    if (seatId && seat.state.value) return seat.state.value
    return Object.keys(ad.value).length ? undefined : 'empty'
  })

  onLoad(() => {
    if (seatId) void seat.load()
  })

  return { ad, state, load: seat.load, open: () => adHelper.go(ad.value) }
}

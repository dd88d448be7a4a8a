import { computed } from 'vue'
import { onReady } from '@/kit/pages/page'
import { adHelper } from '@/core/ads/adHelper'
import { layer } from '@/core/messages/layer'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The chat group of those who sit a contest. */
export function useStudyGroup(envId: string) {
  const { items, load } = useAdSeat({ seatId: '1182', envId })
  onReady(load)

  function joinGroup() {
    const [group] = items.value
    if (group) adHelper.go(group, { qiwei: true })
    else layer.info('暂无数据')
  }

  return { hasGroup: computed(() => items.value.length > 0), joinGroup }
}

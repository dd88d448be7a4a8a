import { computed } from 'vue'
import { onReady } from '@/kit/pages/page'
import { adHelper } from '@/core/ads/adHelper'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The chat group of those who sit a contest. */
export function useStudyGroup(envId: string) {
  const { items, load, tellEmpty } = useAdSeat({ seatId: '1182', envId })
  onReady(load)

  function joinGroup() {
    const [group] = items.value
    if (group) adHelper.go(group, { qiwei: true })
    else tellEmpty()
  }

  return { hasGroup: computed(() => items.value.length > 0), joinGroup }
}

import { act } from '@/core/analytics/act'
import { userCache } from '@/core/storage/userCache'
import { useStartAd } from '../useStartAd'

/** Shows the start advertisement unless it has run since the app was started. Gives whether it covers the app. */
export function getStartAd(envId: string): () => boolean {
  if (userCache.getPageData('Comm.IS_START_AD')) return () => false
  userCache.setPageData('Comm.IS_START_AD', '1')
  const { isOpen } = useStartAd({
    seatId: '1000',
    envId,
    onChoice: (choice) => act.click({ key: choice === 'click' ? 'MIAN_INDEX_CLICKADV' : 'MIAN_INDEX_TIAOGUO' }),
  })
  return () => isOpen.value
}

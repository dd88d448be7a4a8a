import { usePage } from '@/kit/pages/page'
import { goBack } from '@/core/navigation/goBack'

/** Leaves the page when its work is done, unless the learner has left it before. */
export function useLeave() {
  const { isOnTop } = usePage()
  return () => {
    if (isOnTop()) goBack()
  }
}

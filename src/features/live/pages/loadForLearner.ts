import { onShow } from '@/kit/pages/page'
import { ownerChange } from '@/core/exam/ownerChange'

/** Loads a list of open classes, and once more for a guest who logs in over it: they may have booked some already. */
export function loadForLearner({ restartList }: { restartList: () => Promise<void> }) {
  const isOther = ownerChange(() => '')
  onShow(() => void (isOther() && restartList()))
}

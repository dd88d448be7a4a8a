import { isSelectPackName } from '@/core/edition/edition'
import { useSubjectStore } from '@/core/stores/subject'

/** Empty while no exam is chosen. */
export const chosenPath = () => {
  const { classifyId, subjectPath } = useSubjectStore().subjectExam
  return classifyId || subjectPath || ''
}

/**
 * Whether the newer services serve an exam, by default the chosen one. The `subject` store's flag of the same name
 * differs on purpose: it is forced in other editions.
 */
export function isNewSystem(path = ''): boolean {
  if (isSelectPackName(['TESSARO', 'TESSAROTIKU'])) return true
  const candidate = path || chosenPath()
  return useSubjectStore().subjectArr.some((prefix) => candidate.startsWith(prefix))
}

export const isUseTencentVod = (path = '') => (path || chosenPath()).startsWith('1:103:')

/** "N" where the service hides an ad seat for the chosen exam. */
export function getSeatCofig(seatId: string | number): 'Y' | 'N' {
  const path = chosenPath()
  const seats = (useSubjectStore().seatConfigArr ?? [])
    .filter((config) => config.subjectPath === path)
    .flatMap((config) => config.seatItemList ?? [])
  return seats.findLast((seat) => String(seat.seatId) === String(seatId))?.canShow ?? 'Y'
}

import { useSubjectStore } from '@/core/stores/subject'

/** Empty while no exam is chosen. */
export const chosenPath = () => {
  const { classifyId, subjectPath } = useSubjectStore().subjectExam
  return classifyId || subjectPath || ''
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

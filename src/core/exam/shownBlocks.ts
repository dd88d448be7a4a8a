import { useSubjectStore } from '@/core/stores/subject'
import { chosenPath } from './chosenExam'

/** False where the service hides an ad seat for the chosen exam. */
export function showsSeat(seatId: string | number): boolean {
  const path = chosenPath()
  const seats = (useSubjectStore().seatConfigArr ?? [])
    .filter((config) => config.subjectPath === path)
    .flatMap((config) => config.seatItemList ?? [])
  return seats.findLast((seat) => String(seat.seatId) === String(seatId))?.canShow !== 'N'
}

/** Blocks of pages that the service can hide for an exam, by the seat that stands for each. */
const blocks = { passChance: '1000', mastery: '1001', freePoints: '1002' }

export const showsBlock = (block: keyof typeof blocks) => showsSeat(blocks[block])

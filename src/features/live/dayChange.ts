import { time } from '@/core/formats/time'

/** Gives a question to ask before each load: is it another day than at the last one? What was on then isn't on today. */
export function dayChange() {
  let known = time.getToday()
  return () => {
    const former = known
    known = time.getToday()
    return known !== former
  }
}

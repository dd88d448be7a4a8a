import { userCache } from '@/core/storage/userCache'

/**
 * Gives a question to ask before each load: has the exam, or the learner, changed since the last one? Only then what is
 * there must go; else it stays until the new answers have come.
 */
export function ownerChange(exam: () => unknown) {
  let known = ''
  return () => {
    const owner = [exam(), userCache.getUserInfo()?.token].join()
    const isOther = owner !== known
    known = owner
    return isOther
  }
}

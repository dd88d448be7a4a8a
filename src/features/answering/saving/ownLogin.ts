import { userCache } from '@/core/storage/userCache'

/** For work that outlives its page: tells whether the learner of this moment is still logged in. */
export function ownLogin() {
  // The id is unknown until the learner's record was loaded.
  const learnerId = userCache.getUserInfo()?.id
  return () => userCache.isLoginSync() && (!learnerId || userCache.getUserInfo()?.id === learnerId)
}

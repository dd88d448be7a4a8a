import { userCache } from './userCache'

/** Gives a question to ask after a wait: is it still the learner of now, or has somebody logged out or in? */
export function markLearner() {
  const token = userCache.getUserInfo()?.token
  return () => token === userCache.getUserInfo()?.token
}

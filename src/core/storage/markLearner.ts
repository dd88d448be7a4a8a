import { userCache } from './userCache'

/** Gives a question to ask after a wait: is it still the learner of now, perhaps by a newer login? */
export function markLearner() {
  const { token, id } = userCache.getUserInfo() ?? {}
  return () => {
    const now = userCache.getUserInfo()
    return now?.token === token || (id !== undefined && now?.id === id)
  }
}

import { time } from '@/core/formats/time'
import { userCache } from './userCache'

type Reminder = 'Comm.FIRST_AD_' | 'Comm.NEW_USER_AD_' | 'Comm.ADD_WX_'

declare module './userCache' {
  interface CacheRecord {
    /** The day on which the learner last saw it for an exam. */
    [seen: `${Reminder}${string}`]: string
  }
}

/** What a learner should see at most once a day for each exam. The caller says when it counts as seen. */
export function oncePerDay(reminder: Reminder, path: string) {
  const key = `${reminder}${path}` as const
  const today = () => time.getCurrentTime('YMD')
  return {
    isSeen: () => userCache.getCache(key) === today(),
    markSeen: () => userCache.setCache(key, today()),
  }
}

import { userCache } from '@/core/storage/userCache'

declare module '@/core/storage/userCache' {
  interface CacheRecord {
    /** The guide has begun on this phone, and the step that it has reached. */
    BEGINNER_GUIDE: boolean
    GUIDE_STEP: number
  }
}

export const GUIDE_OVER = 10

/** The steps that each tab shows. */
const steps = { learning: [2, 3, 4, 5], my: [6] }

type Tab = keyof typeof steps

export const beginnerGuide = {
  hasBegun: () => Boolean(userCache.getCache('BEGINNER_GUIDE')),
  step: () => Number(userCache.getCache('GUIDE_STEP')),
  isOn: (tab: Tab) => beginnerGuide.hasBegun() && steps[tab].includes(beginnerGuide.step()),

  begin: () => userCache.setCache('BEGINNER_GUIDE', true),

  reach(step: number) {
    beginnerGuide.begin()
    userCache.setCache('GUIDE_STEP', step)
  },

  end: () => beginnerGuide.reach(GUIDE_OVER),

  /** Who leaves a tab in the middle of its steps has had enough. A step just handed to the next tab stays. */
  leave(tab: Tab) {
    if (beginnerGuide.isOn(tab)) beginnerGuide.end()
  },
}

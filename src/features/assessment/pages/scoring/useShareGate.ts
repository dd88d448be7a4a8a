import { ref } from 'vue'
import { userCache } from '@/core/storage/userCache'

declare module '@/core/storage/userCache' {
  interface CacheRecord {
    /** The papers that were shared from this phone: half-way through, and for their films. */
    ESTIMATE_SHARE: string[]
    ESTIMATE_VIDEO_SHARE: string[]
  }
}

/** A part of a paper that opens for good once the learner has tapped its share button. */
export function useShareGate(key: 'ESTIMATE_SHARE' | 'ESTIMATE_VIDEO_SHARE', actConfId: string) {
  function passedPapers() {
    const stored = userCache.getCache(key)
    return Array.isArray(stored) ? stored : []
  }
  const isPassed = ref(passedPapers().includes(actConfId))

  function pass() {
    isPassed.value = true
    userCache.setCache(key, [...passedPapers(), actConfId])
  }

  return { isPassed, pass }
}

import { computed, reactive, toRef, watch } from 'vue'
import { fitting } from '@/kit/data/shape'
import { userCache } from '@/core/storage/userCache'
import { papers, useLook, type Legibility } from '../question/useReadingSettings'

interface TestSet {
  isAutoNext: boolean
  isAutoShowAnalysis: boolean
  currentColor: string
  fontSize: number
}

declare module '@/core/storage/userCache' {
  interface CacheRecord {
    TEST_SET: TestSet
  }
}

const defaults: TestSet = { isAutoNext: true, isAutoShowAnalysis: true, currentColor: 'light', fontSize: 16 }

export type TestSettings = ReturnType<typeof useTestSettings>

/** The older pages keep settings of their own. */
export function useTestSettings() {
  const userSet = reactive({ ...defaults, ...fitting<TestSet>(userCache.getCache('TEST_SET'), defaults) })
  watch(userSet, () => userCache.setCache('TEST_SET', { ...userSet }))

  const background = computed({
    get: () => (papers.find(({ word }) => word === userSet.currentColor) ?? papers[0]!).colour,
    set: (chosen) => (userSet.currentColor = papers.find(({ colour }) => colour === chosen)!.word),
  })
  const legibility: Legibility = { fontSize: toRef(userSet, 'fontSize'), largest: 26, background }

  return { ...legibility, look: useLook(background), userSet }
}

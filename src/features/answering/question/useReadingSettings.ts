import { computed, ref, watchSyncEffect, type Ref } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { usePage } from '@/kit/pages/page'
import { setStatusBarStyle } from '@/kit/phone/device'
import { useCommStore } from '@/core/stores/comm'

/** `word` is what the older pages store. */
export const papers = [
  { name: '日间', colour: '#FFFFFF', look: '', word: 'light' },
  { name: '夜间', colour: '#0e0e0e', look: 'night', word: 'night' },
  { name: '护眼', colour: '#c7edcc', look: 'care', word: 'eyecare' },
]

/** On unless the learner switched it off. */
function storedSwitch(item: string) {
  const isOn = ref(getStorageSync(item) !== 'N')
  return computed({
    get: () => isOn.value,
    set(value) {
      isOn.value = value
      setStorageSync(item, value ? 'Y' : 'N')
    },
  })
}

/** What the reading panel sets. */
export interface Legibility {
  fontSize: Ref<number>
  largest: number
  /** The colour of one of the `papers`. */
  background: Ref<string>
}

/** The class that gives a page its paper. The phone's status bar follows it. */
export function useLook(background: Ref<string>) {
  const { visible } = usePage()
  const look = computed(() => papers.find(({ colour }) => colour === background.value)?.look ?? '')
  watchSyncEffect(() => setStatusBarStyle(visible.value && look.value === 'night' ? 'light' : 'dark'))
  return look
}

/** How the learner likes to read. Size and paper hold on every page that shows questions. */
export function useReadingSettings() {
  const store = useCommStore()
  const background = computed({ get: () => store.examBackground, set: store.setExamBackground })
  const largest = 32

  return {
    fontSize: computed({
      get: () => store.examFontSize,
      set: (size) => store.setExamFontSize(Math.min(largest, Math.max(12, size))),
    }),
    largest,
    background,
    look: useLook(background),
    isAutoNext: storedSwitch('examisAutoNext'),
    isAutoShow: storedSwitch('examisAutoShowAnalysis'),
  }
}

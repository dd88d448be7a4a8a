import { computed, ref, watchSyncEffect } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { usePage } from '@/kit/pages/page'
import { setStatusBarStyle } from '@/kit/phone/device'
import { useCommStore } from '@/core/stores/comm'

export const papers = [
  { name: '日间', colour: '#FFFFFF', look: '' },
  { name: '夜间', colour: '#0e0e0e', look: 'night' },
  { name: '护眼', colour: '#c7edcc', look: 'care' },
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

export type ReadingSettings = ReturnType<typeof useReadingSettings>

/** How the learner likes to read. Size and paper hold on every page that shows questions. */
export function useReadingSettings() {
  const store = useCommStore()
  const { visible } = usePage()
  const look = computed(() => papers.find(({ colour }) => colour === store.examBackground)?.look ?? '')
  watchSyncEffect(() => setStatusBarStyle(visible.value && look.value === 'night' ? 'light' : 'dark'))

  return {
    fontSize: computed({
      get: () => store.examFontSize,
      set: (size) => store.setExamFontSize(Math.min(32, Math.max(12, size))),
    }),
    background: computed({ get: () => store.examBackground, set: store.setExamBackground }),
    look,
    isAutoNext: storedSwitch('examisAutoNext'),
    isAutoShow: storedSwitch('examisAutoShowAnalysis'),
  }
}

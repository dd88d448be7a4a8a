import { ref } from 'vue'
import { useLater } from '@/core/loading/useLater'

export type Notice = 'collected' | 'uncollected' | 'unknown'

/** What was just done to a word, said for a second. */
export function useNotice() {
  const notice = ref<Notice>()
  const closeAfter = useLater(() => (notice.value = undefined))

  function tell(what: Notice) {
    notice.value = what
    closeAfter(1000)
  }

  return { notice, tell }
}

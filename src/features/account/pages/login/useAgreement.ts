import { ref } from 'vue'
import type { Rule } from '../../useFormCheck'

/** Nobody logs in before the agreements are accepted: whoever tries is asked first, and then taps again. */
export function useAgreement() {
  const isAgreed = ref(false)
  const isAsking = ref(false)
  const ask = () => void (isAsking.value = true)

  return {
    isAgreed,
    isAsking,
    rule: (): Rule => [isAgreed.value, ask],
    /** Runs it once the agreements are accepted. */
    ifAgreed: (action: () => void) => (isAgreed.value ? action() : ask()),
  }
}

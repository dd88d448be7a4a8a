import { onScopeDispose, ref } from 'vue'
import { time } from '@/core/formats/time'

/** "2025-01-31", moving on at midnight. A timer set for midnight itself would be late after the phone has slept. */
export function useToday() {
  const today = ref(time.getToday())
  const timer = setInterval(() => (today.value = time.getToday()), 10_000)
  onScopeDispose(() => clearInterval(timer))
  return today
}

import { computed, onScopeDispose, ref, type Ref } from 'vue'
import { oncePerDay } from '@/core/storage/oncePerDay'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The advertisement that opens over the home tab, once a day for each exam. */
export function useDailyAd(seatId: string, path: Ref<string>) {
  const { seat, items, load } = useAdSeat({ seatId, envId: path })
  const isOpen = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Behind a start advertisement it waits for three seconds. */
  async function check(isCovered: () => boolean) {
    const reminder = oncePerDay('Comm.FIRST_AD_', path.value)
    if (reminder.isSeen()) return
    await load()
    if (!items.value.length || reminder.isSeen()) return
    reminder.markSeen()
    timer = setTimeout(() => (isOpen.value = true), isCovered() ? 3000 : 0)
  }
  onScopeDispose(() => clearTimeout(timer))

  return { seat, picture: computed(() => items.value[0]?.imgUrl), isOpen, check }
}

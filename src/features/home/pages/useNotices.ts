import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import type { AdItem } from '@/core/ads/adTrack'

/** The notices take turns while somebody can read them. */
export function useNotices(notices: Ref<AdItem[]>) {
  const { visible } = usePage()
  const notice = shallowRef<AdItem>()
  let position = -1
  let timer: ReturnType<typeof setInterval> | undefined

  function turn() {
    position = (position + 1) % notices.value.length
    notice.value = notices.value[position]
  }

  function start() {
    clearInterval(timer)
    notice.value = notices.value[0]
    if (visible.value && notices.value.length > 1) timer = setInterval(turn, 3000)
  }

  watch([notices, visible], start, { immediate: true })
  onScopeDispose(() => clearInterval(timer))
  return notice
}

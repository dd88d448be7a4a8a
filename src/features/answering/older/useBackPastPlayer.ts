import { onScopeDispose } from 'vue'
import { emit, on } from '@/kit/base/bus'
import { onBackPress } from '@/kit/pages/page'

/** The phone's back button first takes the side player out of full screen; after that the page decides. */
export function useBackPastPlayer(goBack: () => void) {
  let isVideoFull = false
  onScopeDispose(
    on<{ state: string; isFull?: boolean }>('onVideoState', ({ state, isFull = false }) => {
      if (state === 'full') isVideoFull = isFull
    }),
  )

  onBackPress(({ from }) => {
    if (from !== 'system') return false
    emit('showVideo', isVideoFull ? { back: true } : { close: true })
    if (!isVideoFull) goBack()
    return true
  })
}

import { onScopeDispose } from 'vue'
import { emit, on } from '@/kit/base/bus'
import { onBackPress, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/** Gives what plays a section's video in the window over the reader. */
export function useSideVideo() {
  const { getSideWindow, alive } = usePage()
  let isVideoFull = false

  onScopeDispose(
    on<{ state: 'hide' | 'full'; isFull?: boolean }>('onVideoStateR', ({ state, isFull = false }) => {
      isVideoFull = isFull
      if (state === 'hide') getSideWindow('readPlayer')?.hide()
    }),
  )

  // The window answers at once, so what counts is how it was before the key.
  onBackPress(({ from }) => {
    if (from !== 'system') return false
    const wasFull = isVideoFull
    emit('showVideoR', { back: true })
    return wasFull
  })

  return async function goShiPing(videoId: Id) {
    const answer = await expectSuccess('', request.post(api.Exam.VIDEO_LOADINFO, { videoId, platform: 'Ali' }))
    if (!answer?.model || !alive.value) return
    emit('showVideoR', { id: answer.model.videoMeta.videoId, playAuth: answer.model.playAuth })
    getSideWindow('readPlayer')?.show()
  }
}

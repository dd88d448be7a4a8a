import { onScopeDispose } from 'vue'
import { emit, on } from '@/kit/base/bus'
import { usePage } from '@/kit/pages/page'
import type { AnalysisFilm } from './useScoringPaper'

/** Gives what plays a film in the window over the page. */
export function useSidePlayer() {
  const { getSideWindow } = usePage()
  const player = () => getSideWindow('testPlayer')
  onScopeDispose(on<{ state: string }>('onVideoState', ({ state }) => state === 'hide' && player()?.hide()))

  return function openVideo({ videoUrl, playAuth, videoMeta }: AnalysisFilm) {
    if (!videoUrl) return
    emit('showVideo', { id: videoMeta.videoId, playAuth })
    player()?.show()
  }
}

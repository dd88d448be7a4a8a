import { off, on } from '@/kit/base/bus'
import { onReady, onUnload, usePage } from '@/kit/pages/page'

/** Keeps the page's side player out of sight: its films play in a layer of their own. */
export function useHiddenPlayer(id: string) {
  const { getSideWindow } = usePage()
  const hide = () => getSideWindow(id)?.hide()
  const follow = ({ state }: { state: string }) => state === 'hide' && hide()

  onReady(() => {
    hide()
    on('onVideoState', follow)
  })
  onUnload(() => off('onVideoState', follow))
}

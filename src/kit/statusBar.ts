import { setStatusBarStyle } from './device'
import { onHide, onShow } from './page'

/** For a page that is dark at its top: the time and the signs over it are white while it shows. */
export function useLightStatusBar() {
  onShow(() => setStatusBarStyle('light'))
  onHide(() => setStatusBarStyle('dark'))
}

import { onPullDownRefresh, stopPullDownRefresh } from '@/kit/pages/page'

/** A pull-down loads the page again. Its sign goes after a moment, however long the answers take. */
export function refreshOnPull(load: () => unknown, milliseconds = 300) {
  onPullDownRefresh(() => {
    void load()
    setTimeout(stopPullDownRefresh, milliseconds)
  })
}

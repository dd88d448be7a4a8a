import { onLoad, onPullDownRefresh, stopPullDownRefresh } from '@/kit/pages/page'

/** Runs when the page opens and when it is pulled down, whose sign stays until the answer is there. */
export function onLoadAndPull(load: () => Promise<unknown>) {
  onLoad(() => load())
  onPullDownRefresh(async () => {
    await load()
    stopPullDownRefresh()
  })
}

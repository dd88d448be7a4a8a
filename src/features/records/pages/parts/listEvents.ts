import { onScopeDispose } from 'vue'
import { onLoad, onPullDownRefresh, stopPullDownRefresh } from '@/kit/pages/page'

/** Runs when the page opens and when it is pulled down, whose sign stays until the answer is there. */
export function onLoadAndPull(load: () => Promise<unknown>) {
  onLoad(() => load())
  onPull(load)
}

export function onPull(load: () => Promise<unknown>) {
  onPullDownRefresh(async () => {
    await load()
    stopPullDownRefresh()
  })
}

/** The services list a change a moment after they took it. Of several waiting runs the last counts, on a closed page none. */
export function useLater(run: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return (milliseconds: number) => {
    clearTimeout(timer)
    timer = setTimeout(run, milliseconds)
  }
}

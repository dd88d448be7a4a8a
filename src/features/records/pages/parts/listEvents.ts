import { onHide, onLoad, onPullDownRefresh, onShow, stopPullDownRefresh, usePage } from '@/kit/pages/page'
import { whenSaved } from '@/core/loading/withLoading'

/** Runs when the page opens and when it is pulled down, whose sign stays until the answer is there. */
export function onLoadAndPull(load: () => Promise<unknown>) {
  onLoad(() => load())
  onPullDownRefresh(async () => {
    await load()
    stopPullDownRefresh()
  })
}

/** Runs each time the learner comes back to the page, and again once what they did elsewhere has been saved. */
export function onReturn(load: () => unknown) {
  const { alive } = usePage()
  let wasAway = false
  onHide(() => (wasAway = true))
  onShow(async () => {
    if (!wasAway) return
    const saved = whenSaved()
    void load()
    await saved
    if (saved && alive.value) void load()
  })
}

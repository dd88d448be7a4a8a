import { onHide, onShow, usePage } from '@/kit/pages/page'
import { whenSaved } from './withLoading'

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

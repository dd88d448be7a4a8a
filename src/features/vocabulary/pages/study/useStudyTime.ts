import { onHide, onShow } from '@/kit/pages/page'

/** Gives the whole seconds for which the page has been in front. */
export function useStudyTime() {
  let before = 0
  let shownAt: number | undefined
  const milliseconds = () => before + (shownAt === undefined ? 0 : performance.now() - shownAt)

  onShow(() => (shownAt ??= performance.now()))
  onHide(() => {
    before = milliseconds()
    shownAt = undefined
  })

  return () => Math.round(milliseconds() / 1000)
}

import { onScopeDispose } from 'vue'

/** The services list a change a moment after they took it. Of several waiting runs the last counts, on a closed page none. */
export function useLater(run: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isGone = false
  onScopeDispose(() => {
    clearTimeout(timer)
    isGone = true
  })
  return (milliseconds: number) => {
    clearTimeout(timer)
    if (!isGone) timer = setTimeout(run, milliseconds)
  }
}

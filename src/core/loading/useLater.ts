import { getCurrentScope, onScopeDispose } from 'vue'

/** The services list a change a moment after they took it. Of several waiting runs the last counts, on a closed page none. */
export function useLater(run: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const page = getCurrentScope()!
  onScopeDispose(() => clearTimeout(timer))
  return (milliseconds: number) => {
    clearTimeout(timer)
    if (page.active) timer = setTimeout(run, milliseconds)
  }
}

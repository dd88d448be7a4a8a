/** Wraps steps of which only one may run at a time: a tap meanwhile does nothing. */
export function oneAtATime() {
  let isBusy = false
  return <Args extends unknown[]>(step: (...args: Args) => Promise<unknown>) =>
    async (...args: Args) => {
      if (isBusy) return
      isBusy = true
      await step(...args).finally(() => (isBusy = false))
    }
}

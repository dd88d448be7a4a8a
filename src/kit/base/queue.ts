/** Runs tasks one at a time, in the order in which they were given; one that fails holds up no other. */
export function taskQueue() {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(task: () => T | Promise<T>): Promise<T> => {
    const result = last.then(task)
    last = result.catch(() => undefined)
    return result
  }
}

/** Runs tasks one at a time, in the order in which they were given; one that fails holds up no other. */
export function taskQueue() {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(task: () => T | Promise<T>): Promise<T> => {
    const result = last.then(task)
    last = result.catch(() => undefined)
    return result
  }
}

const queues = new Map<string, ReturnType<typeof taskQueue>>()

/** Runs the tasks of one name one at a time: over all tabs where the browser has locks, else within this one. */
export function exclusively<T>(name: string, task: () => T | Promise<T>): Promise<T> {
  if (globalThis.navigator?.locks) return navigator.locks.request(name, task) as Promise<T>
  if (!queues.has(name)) queues.set(name, taskQueue())
  return queues.get(name)!(task)
}

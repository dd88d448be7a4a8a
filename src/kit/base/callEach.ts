/** Calls every listener, also when one of them fails, and gives what they answered. */
export function callEach<A extends unknown[]>(listeners: Iterable<(...args: A) => unknown> = [], ...args: A) {
  return [...listeners].map((listener) => {
    try {
      return listener(...args)
    } catch (error) {
      console.error(error)
      return undefined
    }
  })
}

type Gesture = Record<'touchstart' | 'touchmove' | 'touchend' | 'touchcancel', (event: TouchEvent) => unknown>

/**
 * A touch tells only the element on which it began. When a page that is filling replaces that element, nothing bubbles
 * any more and the gesture would hang halfway; so it is heard at the element itself, too.
 */
export function keepingFinger({ touchstart, ...later }: Gesture): Gesture {
  function follow(touched: Element) {
    const lifted = new AbortController()
    for (const type of ['touchmove', 'touchend', 'touchcancel'] as const) {
      const hear = (event: Event) => {
        if (!touched.isConnected) later[type](event as TouchEvent)
        if (type !== 'touchmove') lifted.abort()
      }
      touched.addEventListener(type, hear, { signal: lifted.signal })
    }
  }

  return {
    ...later,
    touchstart(event) {
      touchstart(event)
      follow(event.target as Element)
    },
  }
}

const ease = (part: number) => 1 - (1 - part) ** 3

/** Resolves when it is there. A finger on the page ends the ride. */
export function scrollPage(scroller: HTMLElement | null, target: number | Element, milliseconds: number) {
  if (!scroller) return Promise.resolve()
  const from = scroller.scrollTop
  const to =
    typeof target === 'number'
      ? target
      : from + target.getBoundingClientRect().top - scroller.getBoundingClientRect().top
  return new Promise<void>((resolve) => {
    const start = performance.now()
    let touched = false
    scroller.addEventListener('touchstart', () => (touched = true), { once: true, passive: true })
    const step = () => {
      const part = milliseconds > 0 ? Math.min(1, (performance.now() - start) / milliseconds) : 1
      if (!touched) scroller.scrollTop = from + (to - from) * ease(part)
      if (part < 1 && !touched) requestAnimationFrame(step)
      else resolve()
    }
    step()
  })
}

/**
 * Brings an element from one place to another: at once when nobody looks, or for learners who want nothing to move. False
 * when something else has moved it meanwhile.
 */
export async function glide(element: HTMLElement, from: string, to = 'none', duration = 280) {
  element.style.transform = to
  if (document.hidden || matchMedia('(prefers-reduced-motion: reduce)').matches) return true
  const easing = 'cubic-bezier(0.2, 0.7, 0.2, 1)'
  const way = element.animate({ transform: [from, to] }, { duration, easing })
  return way.finished.then(
    () => true,
    () => false,
  )
}

/**
 * Resolves once what the learner is waiting for is drawn. A page asks for much as it opens, and a phone needs longer to
 * send that than to show the page.
 */
export const nextFrame = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, 50) // no frame comes while the app is hidden
  })

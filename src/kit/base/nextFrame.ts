/**
 * Resolves once what the learner is waiting for is drawn. A page asks for much as it opens, and a phone needs longer to
 * send that than to show the page. No frame comes while the app is hidden, nor soon on a slow phone: after `patience`
 * milliseconds the rest goes first.
 */
export const nextFrame = (patience = 50) =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, patience)
  })

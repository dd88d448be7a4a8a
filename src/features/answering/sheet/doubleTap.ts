/** The second tap of a double tap would answer the question that has just come. */
export function watchDoubleTaps() {
  let movedAt = -Infinity
  return {
    isSecond: () => performance.now() - movedAt < 300,
    moves: () => void (movedAt = performance.now()),
  }
}

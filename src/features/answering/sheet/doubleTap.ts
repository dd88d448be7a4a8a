/** The second tap of a double tap would hit what has just come under the finger, such as the next question. */
export function watchDoubleTaps() {
  let movedAt = -Infinity
  return {
    isSecond: () => performance.now() - movedAt < 300,
    moves: () => void (movedAt = performance.now()),
  }
}

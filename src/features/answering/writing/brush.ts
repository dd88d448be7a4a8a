interface Point {
  x: number
  y: number
}

/** The faster the finger, the thinner the line: down to a fifth of the pen. */
export function brushWidth(from: Point, to: Point, full: number) {
  const speed = Number((Math.hypot(to.x - from.x, to.y - from.y) / (1.2 * full)).toFixed(2))
  return Math.max(full - speed, full / 5)
}

const half = (length: number) => Math.sign(length) * Math.round(Math.abs(length) / 2)

/** How a stroke whose last move went from one point to the other runs out, ever thinner. */
export function brushTail(from: Point, to: Point, lastWidth: number) {
  const [a, b] = [half(to.x - from.x), half(to.y - from.y)]
  let lineWidth = lastWidth
  return Array.from({ length: Math.ceil(Math.min(Math.abs(a + b), 2 * lastWidth)) }, (_, step) => {
    if (lineWidth > 1) lineWidth -= lastWidth / 10
    return { x: to.x + a * (step + 1), y: to.y + b * (step + 1), lineWidth }
  })
}

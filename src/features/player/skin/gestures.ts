export interface Point {
  x: number
  y: number
}

export interface Gestures {
  onTap(): void
  /** Comes for the second of two taps; the first has been told as a tap. */
  onDoubleTap(): void
  /** A swipe sideways points at this second. */
  onAim(second: number): void
  onSeek(second: number): void
  /** The pixels that the finger has risen since it came down on this half of the picture. */
  onLift(half: 'left' | 'right', pixels: number): void
}

interface Picture {
  width: number
  position: number
  duration: number
}

const threshold = { x: 50, y: 20 }
const doubleTapWithin = 300
const tapWithin = 1000
/** The seconds that a swipe across the whole picture moves. */
const seekSpan = 60

export const clamp = (value: number, most = 1) => Math.min(Math.max(value, 0), most)

function targetOf(travel: number, { width, position, duration }: Picture) {
  const step = Math.trunc((travel / width) * Math.min(duration || seekSpan, seekSpan))
  return clamp(position + step, duration || Infinity)
}

/** Reads taps and swipes from the touches on a picture. A swipe keeps to the axis on which it began. */
export function readGestures(picture: () => Picture, gestures: Gestures) {
  let start = { x: 0, y: 0, time: 0 }
  let axis: 'x' | 'y' | undefined
  let target: number | undefined
  let lastEnd = -Infinity

  return {
    isSwiping: () => axis !== undefined,

    down(point: Point) {
      start = { ...point, time: performance.now() }
      axis = target = undefined
    },

    move({ x, y }: Point) {
      const isAcross = axis !== 'y' && Math.abs(x - start.x) > threshold.x
      const isUpright = axis !== 'x' && Math.abs(y - start.y) > threshold.y
      if (isAcross) {
        axis = 'x'
        target = targetOf(x - start.x, picture())
        gestures.onAim(target)
      }
      if (isUpright) {
        axis = 'y'
        gestures.onLift(start.x < picture().width / 2 ? 'left' : 'right', start.y - y)
      }
    },

    up() {
      const now = performance.now()
      if (target !== undefined) gestures.onSeek(target)
      else if (!axis && now - lastEnd <= doubleTapWithin) gestures.onDoubleTap()
      else if (!axis && now - start.time < tapWithin) gestures.onTap()
      lastEnd = now
    },
  }
}

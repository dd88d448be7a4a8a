/** One question: right rises above the line, wrong hangs below it, open is a dot on the line. */
export interface Tick {
  state: 'right' | 'wrong' | 'answered' | 'open'
  marked?: boolean
}

export interface Stroke {
  d: string
  stroke: string
  'stroke-width': number
}

type Line = [d: string, colour: string, width: number]

const lit = 'var(--main)'
const rest = 'var(--rest)'

const round = (value: number) => Math.round(value * 100) / 100
const upright = (x: number, from: number, to: number) => `M${round(x)} ${round(from)}V${round(to)}`
const series = (count: number) => Array.from({ length: count }, (_, index) => index)

/** One path for all lines of a colour and width, so that a page with thousands of ticks stays light. */
function merge(lines: Line[]) {
  const strokes = new Map<string, Stroke>()
  for (const [d, stroke, width] of lines) {
    const pen = `${stroke} ${width}`
    strokes.set(pen, { d: (strokes.get(pen)?.d ?? '') + d, stroke, 'stroke-width': width })
  }
  return [...strokes.values()]
}

/** The last lit of `count` ticks for a figure from 0 to 100. */
export const reach = (value: number, count: number) =>
  Math.round((Math.min(Math.max(value, 0), 100) / 100) * (count - 1))

interface RuleShape {
  pitch: number
  height: number
  width: number
  perRow?: number
  rowHeight?: number
}

/** All questions in order, the first standing at 0, 0. */
export function questionRule(ticks: Tick[], { pitch, height, width, perRow = Infinity, rowHeight = 0 }: RuleShape) {
  // Round ends reach half a width further than their line.
  const near = width / 2
  const far = height - near
  const shapes = {
    right: [-near, -far, 'var(--right)'],
    wrong: [near, far, 'var(--wrong)'],
    answered: [-near, -far, lit],
    open: [near - 1.5, 1.5 - near, rest],
  } as const

  return merge(
    ticks.flatMap(({ state, marked }, index) => {
      const x = (index % perRow) * pitch
      const y = Math.floor(index / perRow) * rowHeight
      const [from, to, colour] = shapes[state]
      const tick: Line = [upright(x, y + from, y + to), colour, width]
      const above = y - height - 4.5
      return marked ? [tick, [upright(x, above, above), 'var(--mark)', 4]] : [tick]
    }),
  )
}

/** A tick of a circle around 0, 0; `turn` goes from 0 at the left over the top to 1 at the right. */
function ray(turn: number, from: number, to: number) {
  const at = (radius: number) =>
    `${round(-radius * Math.cos(turn * Math.PI))} ${round(-radius * Math.sin(turn * Math.PI))}`
  return `M${at(from)}L${at(to)}`
}

export interface DialShape {
  count: number
  radius: number
  long: number
  short: number
  width: number
  /** A full circle, which begins at its top. */
  isFull?: boolean
}

/** A dial around 0, 0, lit up to `last`, which is its needle; -1 lights nothing. */
export const dial = ({ count, radius, long, short, width, isFull }: DialShape, last: number) =>
  merge(
    series(count).map((index) => {
      const turn = isFull ? 0.5 + (2 * index) / count : index / (count - 1)
      if (index === last) return [ray(turn, radius - long - 5, radius + 2), lit, width + 1]
      return index < last
        ? [ray(turn, radius - long, radius), lit, width]
        : [ray(turn, radius - short, radius), rest, width]
    }),
  )

/** 0 to 100 on 51 ticks, 26 high: the needle stands at `value`, an ink pin at the target. */
export function scaleRule(width: number, value: number, target?: number) {
  const count = 51
  const needle = reach(value, count)
  const pin = target === undefined ? -1 : reach(target, count)
  return merge(
    series(count).flatMap((index): Line[] => {
      const x = 1.5 + (index * (width - 3)) / (count - 1)
      const half = index < needle ? 5 : index % 10 ? 1.5 : 3
      const tick: Line =
        index === needle
          ? [upright(x, 2, 24), lit, 3]
          : [upright(x, 13 - half, 13 + half), index < needle ? lit : rest, 2]
      if (index !== pin) return [tick]
      const head: Line = [upright(x, 4, 4), 'var(--ink)', 5]
      return index === needle ? [tick, head] : [[upright(x, 4, 20), 'var(--ink)', 2], head]
    }),
  )
}

/** A rate from 0 to 100 as a short rule, 10 high, a tick every 4. */
export function miniRule(value: number, count: number) {
  const reached = reach(value, count + 1)
  return merge(
    series(count).map((index) => {
      const half = index < reached ? 4 : 1
      return [upright(1 + index * 4, 5 - half, 5 + half), index < reached ? lit : rest, 2]
    }),
  )
}

/** Part of a circle of ticks for pictures, as one path around 0, 0. */
export const arc = (count: number, from: number, to: number, [start, end] = [0, 1]) =>
  series(count)
    .map((index) => ray(start! + ((end! - start!) * index) / (count - 1), from, to))
    .join('')

/** Railway sleepers coming nearer, each a tick seen in depth, as one filled path around x = 0. */
export function sleepers(count: number, far: { y: number; half: number }, near: { y: number; half: number }) {
  return series(count)
    .map((index) => {
      const depth = (index / (count - 1)) ** 1.9
      const y = far.y + (near.y - far.y) * depth
      const half = far.half + (near.half - far.half) * depth
      const thick = round(1 + 2.6 * depth)
      const end = (height: number) => `a${thick / 2} ${thick / 2} 0 0 1 0 ${height}`
      return `M${round(-half)} ${round(y - thick / 2)}H${round(half)}${end(thick)}H${round(-half)}${end(-thick)}Z`
    })
    .join('')
}

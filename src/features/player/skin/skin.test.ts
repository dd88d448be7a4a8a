/*
 * Checks the touch reader, the watched pieces and the length texts of the player's skin against
 * expected results. Gestures are joined in the order told, so one string also shows that nothing
 * else was reported.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { readGestures } from './gestures'
import { formatTimeByDuration, lengthText, watchedPieces } from './times'

/** The points of one touch, and the milliseconds before it and within it. */
type Touch = { points: [number, number][]; after?: number; held?: number }

function gesturesOf(touches: Touch[]) {
  const told: string[] = []
  // A swipe across all 400 pixels moves 40 s, as the film is shorter than the 60 s cap: 200 pixels
  // turn 10 into 30, and 400 to the left end at 0 rather than -30.
  const reader = readGestures(() => ({ width: 400, position: 10, duration: 40 }), {
    onTap: () => told.push('tap'),
    onDoubleTap: () => told.push('double'),
    onAim: (second) => told.push(`aim ${second}`),
    onSeek: (second) => told.push(`seek ${second}`),
    onLift: (half, pixels) => told.push(`${half} ${pixels}`),
  })
  // Time passes only here: a lift 300 ms after the last one makes a double tap, 301 ms doesn't,
  // and a touch held for 1000 ms is no tap.
  for (const { points, after = 0, held = 0 } of touches) {
    vi.advanceTimersByTime(after)
    points.forEach(([x, y], index) => reader[index ? 'move' : 'down']({ x, y }))
    vi.advanceTimersByTime(held)
    reader.up()
  }
  return told.join(', ')
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const tap: Touch = { points: [[0, 0]] }

// prettier-ignore
it.each<[string, Touch[]]>([
  ['tap, double', [tap, { ...tap, after: 300 }]],
  ['tap, tap', [tap, { ...tap, after: 301 }]],
  ['', [{ ...tap, held: 1000 }]],
  ['tap', [{ points: [[0, 0], [50, 20]] }]],
  ['aim 30, seek 30', [{ points: [[0, 0], [200, 0], [10, 90]] }]],
  ['aim 0, seek 0', [{ points: [[400, 0], [0, 0]] }]],
  ['left 30, left 60', [{ points: [[100, 90], [100, 60], [300, 30]] }]],
  ['right -30', [{ points: [[300, 0], [300, 30]] }]],
])('reads "%s"', (told, touches) => expect(gesturesOf(touches)).toBe(told))

// The points become 0, 10, 20, 30, 60 and 100: the repeated 20 merges, and the blank after the
// last comma counts as 0. Pieces over 10 s are unwatched, written here as negative.
it('shows what was watched as short pieces, and nothing of a film without a length', () => {
  const pieces = watchedPieces({ viewPoint: '10,60,20,30,20,', totalDuration: 100 })
  expect(pieces.map(({ length, isWatched }) => (isWatched ? length : -length))).toEqual([10, 10, 10, -30, -40])
  expect(watchedPieces({ viewPoint: '' })).toEqual([])
})

it.each([
  [formatTimeByDuration(3725, 4000), '01:02:05'],
  [formatTimeByDuration(59.9, 90), '00:59'],
  [lengthText({ id: 1, duration: 90, studyDuration: 20 }, false), '00:20/01:30'],
  [lengthText({ id: 1, duration: 90_500, studyDuration: 20 }, true), '01:30'],
  [lengthText({ id: 1, videoDuration: '00:01:30', videoViewRatio: '40%' }, false), '00:01:30时长 已学习40%'],
])('writes %s', (text, expected) => expect(text).toBe(expected))

/** The marks that every picture is made of: ticks on an arc, ticks as sleepers of a track, and text. */

import encodeQR from 'qr'
import { escaped } from '../protocol/document'

const round = (value: number) => Math.round(value * 100) / 100

interface Ticks {
  length: number
  count: number
  colour: string
  width: number
  /** So many ticks from the start are lit: longer, as on a dial. */
  lit?: number
  litLength?: number
  /** Angles in radians, the left horizon by default to the right one. */
  from?: number
  to?: number
}

/** Ticks round a centre: the rays of the sunrise. */
export function rays(x: number, y: number, radius: number, ticks: Ticks) {
  const { length, count, colour, width, lit = 0, litLength = length, from = Math.PI, to = 0 } = ticks
  const lines = Array.from({ length: count }, (_, index) => {
    const angle = from + ((to - from) * index) / (count - 1)
    const end = radius + (index < lit ? litLength : length)
    const at = (distance: number) => [round(x + distance * Math.cos(angle)), round(y - distance * Math.sin(angle))]
    return `M${at(radius)}L${at(end)}`
  })
  return `<path d="${lines.join('')}" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" fill="none"/>`
}

interface Way {
  top: number
  bottom: number
  /** Half the width of the first and of the last sleeper. */
  far: number
  near: number
  count: number
  colour: string
}

/** A railway seen in depth: every sleeper is a tick. */
export function track(x: number, { top, bottom, far, near, count, colour }: Way) {
  const sleepers = Array.from({ length: count }, (_, index) => {
    const depth = (index / (count - 1)) ** 1.9
    const y = round(top + (bottom - top) * depth)
    const half = far + (near - far) * depth
    return `<path d="M${round(x - half)} ${y}H${round(x + half)}" stroke-width="${round(1 + 2.6 * depth)}"/>`
  })
  const rail = (side: 1 | -1) =>
    `M${round(x + side * far * 0.62)} ${top}L${round(x + side * near * 0.66)} ${bottom + 8}`
  return `<g stroke="${colour}" stroke-linecap="round" fill="none">${sleepers.join('')}<path d="${rail(-1)}${rail(1)}" stroke-width="1.6"/></g>`
}

const widthOf = (letter: string) => (/[\u2e80-\uffff]/.test(letter) ? 1 : 0.58)

/** In Chinese characters. */
export const lengthOf = (text: string) => [...text].reduce((sum, letter) => sum + widthOf(letter), 0)

const dictionary = new Intl.Segmenter('zh', { granularity: 'word' })

/** Words that the dictionary would cut in two. */
const trade = /(工程师|双证|第一个|怎么写|模拟卷|[一二三四五六七八九十]+天)/

/** Words that the dictionary doesn't know come out of it as single letters, which are put together again. */
const wordsOf = (phrase: string) =>
  phrase
    .split(trade)
    .flatMap((part) => (trade.test(part) ? part : Array.from(dictionary.segment(part), ({ segment }) => segment)))
    .join('|')
    .replace(/\|的(?=\||$)/g, '的')
    .replace(/(?<=^|\|)(.)\|(?=.(\||$))/g, '$1')
    .split('|')

/** What a line doesn't break: phrases, of those that are too long for it the words, and so on. */
function partsOf(text: string, width: number) {
  const fits = (part: string) => lengthOf(part.trim()) <= width
  return (text.match(/[^\s：，]+[\s：，]*/gu) ?? [])
    .flatMap((phrase) => (fits(phrase) ? phrase : wordsOf(phrase)))
    .flatMap((word) => (fits(word) ? word : [...word]))
}

/** Breaks a text into lines of so many Chinese characters, the last line cut with an ellipsis. */
export function linesOf(text: string, width: number, most: number): string[] {
  const lines: string[] = []
  let line = ''
  let filled = 0
  for (const part of partsOf(text, width)) {
    const size = lengthOf(part)
    // A closing sign never begins a line.
    if (line && filled + size > width && !/^[，。、；：！？）》”]/.test(part)) {
      lines.push(line.trim())
      line = ''
      filled = 0
    }
    line += part
    filled += size
  }
  if (line) lines.push(line.trim())
  return lines.length > most ? [...lines.slice(0, most - 1), `${lines[most - 1]!.slice(0, -1)}…`] : lines
}

interface Setting {
  x: number
  y: number
  size: number
  colour: string
  weight?: number
}

export const letters = (text: string, { x, y, size, colour, weight = 400 }: Setting) =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${colour}">${escaped(text)}</text>`

const font = "-apple-system,'PingFang SC','Noto Sans SC','Noto Sans CJK SC','Microsoft YaHei',sans-serif"

export const svg = (width: number, height: number, marks: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" font-family="${font}">${marks}</svg>`

export const slope = (id: string, colours: string[], slant = true) =>
  `<linearGradient id="${id}" x2="${slant ? 1 : 0}" y2="1">${colours
    .map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`)
    .join('')}</linearGradient>`

/** A code on its white square. */
export function qrMarks(text: string, side: number) {
  const rows = encodeQR(text, 'raw', { ecc: 'medium', border: 4 })
  const dots = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1Z` : '')))
  return `<g transform="scale(${side / rows.length})"><path d="M0 0h${rows.length}v${rows.length}H0Z" fill="#FFF"/><path d="${dots.join('')}" fill="#0B1638" shape-rendering="crispEdges"/></g>`
}

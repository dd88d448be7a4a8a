/*
 * Draws small objects from a few flat shapes and sets them into pictures. Each entry of `motifs`
 * returns its marks in a square of 200, listed from back to front, since later ones cover earlier
 * ones. `motifOf` joins them by name, and `medallion` scales the result onto a disc, for the
 * scenes here as well as for the advertisements. `things` holds the two pictures that have
 * addresses of their own.
 */
import { letters, linesOf, rays, slope, svg } from './marks'

type Options = Record<string, string>

const [ink, deep, blue, soft, white] = ['#13265E', '#2560E0', '#3977FF', '#9DBBFF', '#FFF']

const box = (x: number, y: number, width: number, height: number, radius: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`
const shape = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`
const line = (path: string, colour: string, width = 4) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`
const disc = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`
/**
 * Turns around the middle of the square, (100, 100). Words passed in here turn along with the
 * shape they stand on.
 */
const turned = (degrees: number, ...marks: string[]) =>
  `<g transform="rotate(${degrees} 100 100)">${marks.join('')}</g>`
/**
 * The ticks grow with the radius but their stroke stays at 2.2, so a small sun looks bolder.
 */
const sun = (x: number, y: number, radius: number) =>
  rays(x, y, radius, { length: radius * 0.3, litLength: radius * 0.6, lit: 9, count: 13, colour: white, width: 2.2 })
const word = (text: string, x: number, y: number, size: number, colour: string) =>
  `<g text-anchor="middle">${letters(text, { x, y, size, colour, weight: 700 })}</g>`

/** Each stands on the line y = 160 of a square of 200. */
const motifs = {
  // The handle comes first so that the body, which reaches to x = 136, hides its ends at 132.
  mug: () => [
    line('M132 82h8a22 22 0 0 1 0 48h-8', soft, 10),
    shape('M52 66h84v74a20 20 0 0 1-20 20H72a20 20 0 0 1-20-20Z', blue),
    sun(94, 124, 17),
    line('M80 52q-6-8 0-16M106 52q-6-8 0-16', soft),
  ],
  notebook: () => [
    box(62, 44, 88, 116, 8, soft),
    box(56, 40, 88, 120, 8, ink),
    box(126, 40, 6, 120, 0, blue),
    line('M50 60h14M50 80h14M50 100h14M50 120h14M50 140h14', soft),
    sun(96, 100, 13),
    line('M82 114h28', white, 3),
  ],
  bag: () => [
    line('M76 76V60a24 24 0 0 1 48 0v16', ink, 6),
    shape('M54 72h92l8 88H46Z', deep),
    sun(100, 128, 20),
    line('M70 138h60', white, 3),
  ],
  // The three pens stand 26 apart and turn by -18, 0 and 18 degrees. As they turn around the
  // middle, their tops spread while their tips draw together.
  pens: () =>
    [ink, blue, soft].map((colour, at) =>
      turned(
        at * 18 - 18,
        box(66 + at * 26, 42, 16, 96, 6, colour),
        shape(`M${68 + at * 26} 137h12l-6 20Z`, ink),
        line(`M${74 + at * 26} 52v26`, white, 3),
      ),
    ),
  book: () => [
    shape('M30 66v92h140V66Z', deep),
    shape('M100 62Q72 44 38 54v94q34-8 62 6Z', white),
    shape('M100 62q28-18 62-8v94q-34-8-62 6Z', '#E2EAFD'),
    line('M52 76h34M52 94h34M52 112h22M114 94h34M114 112h34', soft),
    shape('M130 51v30l8-7 8 7V51Z', blue),
  ],
  // The seal is drawn after its ribbon and covers the ribbon's upper end. The white tick has to
  // come last.
  certificate: () => [
    box(36, 44, 128, 94, 8, white),
    line('M56 68h70M56 88h46M56 108h30', soft),
    shape('M114 116v44l18-10 18 10v-44Z', deep),
    disc(132, 110, 25, blue),
    line('m121 110 8 8 15-16', white, 5),
  ],
  cards: () => [
    turned(-14, box(46, 56, 100, 84, 10, soft)),
    turned(6, box(50, 66, 108, 86, 10, deep), word('EV−PV', 104, 110, 22, white), line('M78 126h52', soft)),
  ],
  lamp: () => [
    shape('M104 86 92 160h84l-30-86Z', white),
    line('M62 152 46 104l56-52', ink, 7),
    shape('M92 52q34-26 60 20L98 90Z', blue),
    box(38, 150, 52, 10, 5, ink),
    disc(46, 104, 7, blue),
  ],
  // The white disc of radius 44 on the one of 54 leaves a rim of 10. The slice runs from the top
  // to 120 degrees, a third of the dial, and the hands lie along its two edges.
  timer: () => [
    box(88, 38, 24, 16, 4, ink),
    disc(100, 106, 54, deep),
    disc(100, 106, 44, white),
    shape('M100 106V70a36 36 0 0 1 31 54Z', soft),
    line('M100 106V78m0 28 22 13', ink),
  ],
  calendar: () => [
    box(44, 52, 112, 108, 12, white),
    shape('M44 86V64a12 12 0 0 1 12-12h88a12 12 0 0 1 12 12v22Z', blue),
    line('M72 42v20M128 42v20', soft, 7),
    line('m78 122 16 16 30-34', deep, 9),
  ],
  // The half circles of radius 12 bend inwards and cut a notch into either side.
  ticket: () => [
    turned(
      -8,
      shape('M32 64h136v28a12 12 0 0 0 0 24v28H32v-28a12 12 0 0 0 0-24Z', blue),
      line('M132 74v6m0 12v6m0 12v6m0 12v6', white, 3),
      word('券', 88, 119, 42, white),
    ),
  ],
  tag: () => [
    turned(-24, shape('M64 68h96v72H64l-30-36Z', ink), disc(62, 104, 7, white), word('减', 116, 118, 40, white)),
  ],
  // The bar below the picture is two lines on top of each other: the pale one covers 58 of the 100
  // units of the dark one.
  screen: () => [
    box(36, 50, 128, 88, 10, ink),
    shape('M90 74v36l30-18Z', white),
    line('M50 126h100', deep),
    line('M50 126h58', soft),
    line('M100 142v14m-26 2h52', soft, 6),
  ],
  headphones: () => [
    line('M52 116V96a48 48 0 0 1 96 0v20', ink, 10),
    box(40, 104, 32, 56, 14, blue),
    box(128, 104, 32, 56, 14, blue),
    line('M88 122v20M100 112v40M112 124v16', soft),
  ],
  bottle: () => [
    box(82, 30, 36, 22, 6, ink),
    box(72, 50, 56, 110, 16, soft),
    box(72, 88, 56, 40, 0, deep),
    sun(100, 117, 11),
  ],
  cup: () => [
    line('M66 58H46q0 38 28 40M134 58h20q0 38-28 40', soft, 7),
    box(92, 112, 16, 34, 0, deep),
    shape('M64 42h72v40a36 36 0 0 1-72 0Z', blue),
    box(68, 142, 64, 18, 5, ink),
    word('1', 100, 94, 40, white),
  ],
  // The bow is drawn first so that the lid covers its knot. The lid stands out 8 beyond the box on
  // both sides, and the white band runs over both.
  parcel: () => [
    line('M100 70C60 70 62 28 86 44q10 8 14 26 4-18 14-26c24-16 26 26-14 26', ink, 7),
    box(52, 92, 96, 68, 6, deep),
    box(44, 70, 112, 28, 6, blue),
    box(92, 70, 16, 90, 0, white),
  ],
  summit: () => [
    shape('M104 160l32-62 30 62Z', soft),
    shape('M34 160 92 66l58 94Z', deep),
    shape('M92 66l-17 27 11-4 8 11 7-12 7 4Z', white),
    line('M66 150h8m8-7h8m8-7h8m-4-10h-8m-6-8h-6', white, 3),
    line('M92 66V26', ink),
    shape('M94 26h32l-9 11 9 11H94Z', blue),
  ],
}

/**
 * Follows the table: a new entry there is at once a permitted name.
 */
export type Motif = keyof typeof motifs

/**
 * An unknown or empty name, which an address may well carry, gives the book. `Object.hasOwn`
 * matters because a name like "toString" would otherwise find an inherited function.
 */
const motifOf = (name: string) => motifs[Object.hasOwn(motifs, name) ? (name as Motif) : 'book']().join('')

/** A thing on a pale disc of this radius, within a ring of ticks. */
export function medallion(motif: string, x: number, y: number, radius: number) {
  // 52 ticks around a full turn are 2π / 52 ≈ 0.12 apart. Ending at 0.12 instead of 0 keeps the
  // last tick from falling on the first.
  const ring = { from: Math.PI * 2, to: 0.12, length: radius / 12, count: 52, colour: soft, width: radius / 42 }
  // Read from right to left: the middle of the square moves to the origin, is scaled there, then
  // goes to (x, y). With a radius of 58 the scale is about 0.62, so the base line y = 160 lands
  // some 37 below the centre.
  const place = `translate(${x} ${y}) scale(${radius / 94}) translate(-100 -100)`
  return `${rays(x, y, radius * 1.14, ring)}${disc(x, y, radius, '#D3DFFB')}<g transform="${place}">${motifOf(motif)}</g>`
}

const papers = [
  ['#D3DFFB', '#EDF2FE'],
  ['#DDE3EF', '#F4F6FB'],
  ['#DCE9FF', '#F2F7FF'],
]

export const things = {
  /** Something that the mall offers, on pale paper. */
  thing({ motif = '' }: Options) {
    // The length of the name picks the paper, so a thing keeps its colour: "mug" gets the first,
    // "lamp" the second, "timer" the third.
    const paper = papers[motif.length % papers.length]!
    // Lies just below the line y = 160 on which the things stand, and is drawn before them.
    const shadow = `<ellipse cx="100" cy="162" rx="62" ry="6" fill="${ink}" opacity=".1"/>`
    return svg(
      600,
      600,
      `<defs>${slope('p', paper)}</defs><g transform="scale(3)">${box(0, 0, 200, 200, 0, 'url(#p)')}${shadow}${motifOf(motif)}</g>`,
    )
  },

  /** A headline beside its thing. */
  scene({ motif = '', title = '', note = '' }: Options) {
    // Names of odd length get the first pair of colours, those of even length the second.
    const night = motif.length % 2 ? ['#0B1638', '#27479C'] : ['#13265E', blue]
    // 7 letters of size 22 take about 154, so the title ends near x = 174, clear of the disc that
    // begins at 214. The note follows 28 below the last line: at 96 after one line, at 126 after
    // two.
    const lines = linesOf(title, 7, 2).map((text, at) =>
      letters(text, { x: 20, y: 68 + at * 30, size: 22, colour: white, weight: 600 }),
    )
    return svg(
      360,
      168,
      `<defs>${slope('p', night)}</defs>${box(0, 0, 360, 168, 0, 'url(#p)')}${medallion(motif, 272, 84, 58)}
      ${lines.join('')}${letters(note, { x: 20, y: 66 + lines.length * 30, size: 13, colour: '#C9D9FF' })}`,
    )
  },
}

/*
 * Turns a number into a head-and-shoulders picture without storing anything, so the same number
 * gives the same face. Remainders of `who` pick paper, shirt, skin and hair from the tables, and
 * the pieces are stacked as SVG paths. Adding or removing an entry in a table therefore changes
 * faces that people already have.
 */
import { svg } from './marks'

const ink = '#16213D'
const papers = ['#DCE7FF', '#E2EAFD', '#D3DFFB']
const shirts = ['#3977FF', '#2560E0', '#27479C', '#5B7FD6', '#13265E']
const skins = ['#F6D5BF', '#EFC6AC']

/** What lies behind the head, and what over the forehead. */
const hairs = [
  [
    'M40 16a8 8 0 0 1 16 0 8 8 0 0 1-16 0ZM28 46c-4-34 44-34 40 0Z',
    'M29 42c0-14 8-22 19-22s19 8 19 22c-6-8-12-11-19-11s-13 3-19 11Z',
  ],
  [
    'M25 64c-5-36 4-48 23-48s28 12 23 48Z',
    'M29 42c0-14 8-21 19-21s19 7 19 21c-3-6-5-8-8-10-8 4-16 5-24 4-3 1-5 3-6 6Z',
  ],
  ['', 'M28 43c-3-17 6-26 20-26s23 9 20 26c-2-5-3-8-6-11-8 2-19 2-28 0-3 3-4 6-6 11Z'],
  [
    'M22 78c2-10 2-18 2-30 0-22 8-32 24-32s24 10 24 32c0 12 0 20 2 30Z',
    'M29 44c-1-15 7-23 19-23s20 8 19 23c-6-3-12-8-15-15-5 7-14 12-23 15Z',
  ],
  ['', 'M29 44c-3-10 0-20 8-24 8-5 20-4 26 3 4 4 6 12 4 21-2-4-3-8-5-14-7-3-16-4-23-1-4 3-7 7-10 15Z'],
  ['', 'M28 42c-5-14 2-21 9-22 3-5 12-6 17-2 10 0 18 10 14 24-2-6-5-9-8-10-6 2-11-3-17-1-5 0-11 3-15 11Z'],
  ['', 'M28 43c-2-15 3-25 17-26 10-2 24 3 23 26-3-3-4-8-5-12-13 0-20-2-26-6-2 6-5 11-9 18Z'],
] as const

const glasses = `<g fill="none" stroke="${ink}" stroke-width="1.6"><circle cx="40.5" cy="44" r="5.6"/><circle cx="55.5" cy="44" r="5.6"/><path d="M46 43.5h4"/></g>`

/**
 * The remainder serves as the index, so `who` is a whole number from 0 up. For 8 that gives shirt
 * 3, skin 0, hair 1 and paper 2, counted from 0.
 */
const of = <Each>(all: readonly Each[], who: number) => all[who % all.length]!

/** A learner or a teacher: another number is another face, and 0 shows nobody in particular. */
export function drawPortrait(options: Record<string, string>) {
  // A missing or unreadable number becomes 0, the plain figure without hair or face.
  const who = Number(options['who']) || 0
  const shirt = of(shirts, who)
  const skin = who ? of(skins, who) : shirt
  const [behind, over] = of(hairs, who)
  const hair = (path: string) => (who ? `<path d="${path}" fill="${ink}"/>` : '')
  // The eyes are lines of no length: their round caps make the dots. Multiples of 3 wear the
  // glasses.
  const face = `<path d="M41 56h14v13q-7 8-14 0Z" fill="${skin}"/><g fill="none" stroke="${ink}" stroke-linecap="round">
    <path d="M41 44v0M55 44v0" stroke-width="4"/><path d="M42 53q6 5 12 0" stroke-width="2"/></g>${who % 3 ? '' : glasses}`
  // Later marks cover earlier ones, so the back hair comes first and the fringe last.
  return svg(
    96,
    96,
    `<path d="M0 0h96v96H0Z" fill="${of(papers, who)}"/><g transform="translate(-7 -7) scale(1.15)">${hair(behind)}
    <path d="M12 96c0-19 14-27 36-27s36 8 36 27Z" fill="${shirt}"/>
    <path d="M30 40a18 18 0 0 1 36 0v6a18 18 0 0 1-36 0Z" fill="${skin}"/>${who ? face : ''}${hair(over)}</g>`,
  )
}

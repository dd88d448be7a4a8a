import { config } from '@/config'
import { Content } from '../protocol/content'
import { typeOf } from '../protocol/mime'
import { drawCover } from './covers'
import { diagrams } from './diagrams'
import { lengthOf, letters, linesOf, qrMarks, rays, slope, svg, track } from './marks'
import { drawPortrait } from './portraits'
import { sheets } from './sheets'
import { signs } from './signs'
import { medallion, things, type Motif } from './things'

type Options = Record<string, string>

const nights = [
  ['#0B1638', '#1A3D96', '#3977FF'],
  ['#13265E', '#2F66E8'],
  ['#0E1B42', '#27479C'],
]

/** What the services show of the maker's pictures. Each is drawn from its address alone, in blue and ink. */
const drawings = {
  ...diagrams,
  ...sheets,
  ...things,

  portrait: drawPortrait,
  cover: drawCover,

  /** An advertisement: small line, title, note, and beside or below them its motif, or else the sunrise. */
  banner({ title = '', over = '', note = '', motif = '', width = '390', height = '146', night = '0' }: Options) {
    const [w, h] = [Number(width), Number(height)]
    const colours = nights[Number(night) % nights.length]!
    const liesUnderHeader = h > 240 && h < w // pages lay their header over such a high one
    const sun = Math.min(w, h * 2.2) / (liesUnderHeader ? 11.5 : 9)
    const x = w - sun * 2.6
    const ring = x - sun * (motif ? 1.9 : 2.35)
    const space = h > w ? w - 40 : ring - 24
    const usual = Math.min(28, Math.max(18, h / 6))
    const fitting = space / (lengthOf(title) + 0.1)
    // A title that is only a little too long gets smaller, rather than a line that begins inside a word.
    const size = fitting > usual * 0.75 ? Math.min(usual, fitting) : usual
    const room = space / size
    const lines = linesOf(title, room, 2)
    const belowHeader = liesUnderHeader ? 18 : 0
    const middle = (h - size * 1.35 * lines.length) / 2 + size * (note ? 0.7 : 0.95) + belowHeader
    const aboveHorizon = h * 0.72 - 10 - size * (1.35 * lines.length - 0.3)
    const top = h > w ? h * 0.16 : motif ? middle : Math.min(middle, aboveHorizon)
    const texts = [
      over && letters(over, { x: 20, y: top - size * 1.25, size: 13, colour: '#C9D9FF', weight: 500 }),
      ...lines.map((line, at) =>
        letters(line, { x: 20, y: top + at * size * 1.35, size, colour: '#FFF', weight: 600 }),
      ),
      note && letters(note, { x: 20, y: top + lines.length * size * 1.35 - size * 0.3, size: 13, colour: '#E9EFFF' }),
    ]
    const thing =
      h > w ? medallion(motif, w / 2, h * 0.6, w * 0.3) : medallion(motif, x, h / 2 + belowHeader * 1.6, sun * 1.5)
    return svg(
      w,
      h,
      `<defs>${slope('sky', colours, false)}</defs><path d="M0 0h${w}v${h}H0Z" fill="url(#sky)"/>
      ${motif ? thing : sunrise(w, h, x, sun)}${texts.filter(Boolean).join('')}`,
    )
  },

  /** A low advertisement on pale paper: title, note, and on its right what it is about. */
  strip({ title = '', note = '', motif = '', width = '357', height = '90' }: Options) {
    const [w, h] = [Number(width), Number(height)]
    const size = Math.min(17, h / 3)
    const isNarrow = w < 200 // its note needs the whole width
    const radius = isNarrow ? h * 0.22 : h * 0.38
    return svg(
      w,
      h,
      `<path d="M0 0h${w}v${h}H0Z" fill="#E2EAFD"/>${medallion(motif, w - radius * 1.6, h * (isNarrow ? 0.34 : 0.5), radius)}
      ${letters(title, { x: 16, y: h / 2 + (note ? -2 : size / 3), size, colour: '#121B2F', weight: 600 })}
      ${letters(note, { x: 16, y: h / 2 + 19, size: 12, colour: '#3B465C' })}`,
    )
  },

  /** The sign of an exam: its first letter over a piece of the rule. */
  exam({ name = 'Q' }: Options) {
    const rule = Array.from({ length: 9 }, (_, at) => `M${24 + at * 6} ${at === 6 ? 62 : 68}V76`).join('')
    const letter = letters(name.slice(0, 1), { x: 48, y: 52, size: 36, colour: '#2560E0', weight: 700 })
    return svg(
      96,
      96,
      `<rect width="96" height="96" rx="24" fill="#E2EAFD"/><g text-anchor="middle">${letter}</g>
      <path d="${rule}" stroke="#3977FF" stroke-width="2.5" stroke-linecap="round"/>`,
    )
  },

  /** The icon of a shortcut. */
  sign({ name = '' }: Options) {
    const [pale, outline] = signs[name] ?? ['', '']
    return svg(256, 256, `<g fill="${blue}"><path d="${pale}" opacity=".2"/><path d="${outline}"/></g>`)
  },

  qr: ({ text = '' }: Options) => svg(480, 480, qrMarks(text, 480)),
}

/** The sun at `x`, over a track that comes out of the horizon. */
function sunrise(width: number, height: number, x: number, sun: number) {
  const horizon = height * 0.72
  return `<defs>${slope('land', ['#14296A', '#0B1638'], false)}</defs>
    ${rays(x, horizon, sun * 1.4, { length: sun * 0.2, litLength: sun * 0.36, lit: 26, count: 37, colour: '#FFF', width: 1.8 })}
    <g opacity=".45">${rays(x, horizon, sun * 2.2, { length: 5, count: 61, colour: '#C9D9FF', width: 1.2 })}</g>
    <circle cx="${x}" cy="${horizon}" r="${sun}" fill="#FFF"/>
    <path d="M0 ${horizon}h${width}V${height}H0Z" fill="url(#land)"/>
    ${track(x, { top: horizon + 3, bottom: height - 4, far: sun / 4, near: sun * 2.2, count: 9, colour: '#8FB1FF' })}`
}

const blue = '#3977FF'

const addressOf = (kind: keyof typeof drawings, options: Options) =>
  `${config.hosts.staticUrl}/drawn/${kind}.svg?${new URLSearchParams(options)}`

/** The address of a face; 0 is somebody who chose none. */
export const portrait = (who: number) => addressOf('portrait', { who: String(who) })

interface Cover {
  title: string
  /** The exam or whatever else it belongs to. */
  subject?: string
  teacher?: string
}

/** The address of the cover of a course or a material. */
export const cover = (about: Cover) => addressOf('cover', { ...about })
export const thing = (motif: Motif) => addressOf('thing', { motif })
export const scene = (options: { motif: Motif; title: string; note: string }) => addressOf('scene', options)
export const sign = (name: string) => addressOf('sign', { name })
export const examIcon = (name: string) => addressOf('exam', { name })
export const qrCode = (text: string) => addressOf('qr', { text })
/** For the web pages, which show them without asking for them. */
const inline = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(drawing)}`
export const inlineQr = (text: string) => inline(drawings.qr({ text }))
export const inlineBanner = (options: Banner) => inline(drawings.banner(texts(options)))

export const diagramAddress = (kind: keyof typeof diagrams, options: Options) => addressOf(kind, options)

/** A diagram as it stands in the text of a question. */
export const diagram = (kind: keyof typeof diagrams, options: Options, words: string) =>
  `<p><img src="${addressOf(kind, options).replaceAll('&', '&amp;')}" alt="${words}"></p>`

export interface Banner {
  title: string
  over?: string
  note?: string
  motif?: Motif
  width?: number
  height?: number
  night?: number
}

const texts = (options: object) =>
  Object.fromEntries(Object.entries(options).map(([name, value]) => [name, String(value)]))

/** The address of an advertisement, as wide and high as its place wants it. */
export const banner = (options: Banner) => addressOf('banner', texts(options))
/** The same for a low place between cards, on pale paper. */
export const strip = (options: Banner) => addressOf('strip', texts(options))

/** The address of a certificate, a poster or a sheet of rules. */
export const sheet = (kind: keyof typeof sheets, options: object) => addressOf(kind, texts(options))

/** The picture of a code itself, for calls that answer with one. */
export const drawQr = (text: string) => picture(drawings.qr({ text }))

/** The picture behind one of these addresses. */
export function drawn(path: string, query: URLSearchParams) {
  // These have fixed addresses in the app: the face of somebody who chose none, what friends see of something shared,
  // sample certificates and the signs of its exams.
  if (path === 'files/toux.png') return picture(drawings.portrait({}))
  if (['app/images/wxfenxiang.png', 'images/share.png'].includes(path))
    return picture(drawings.cover({ title: '一起备考', subject: '澜岳网' }))
  const sample = /^files\/cspm\/([12])\.png$/.exec(path)?.[1]
  if (sample) return picture(drawings.sampleCertificate({ level: sample === '1' ? '2' : '3' }))
  const exam = /^files\/exam\/(\w+)\.png$/.exec(path)?.[1]
  if (exam) return picture(drawings.exam({ name: exam.toUpperCase() }))

  const kind = /^drawn\/(\w+)\.svg$/.exec(path)?.[1]
  if (!kind || !Object.hasOwn(drawings, kind)) return null
  return picture(drawings[kind as keyof typeof drawings](Object.fromEntries(query)))
}

const picture = (body: string) => new Content(typeOf('.svg'), body)

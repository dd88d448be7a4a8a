/*
 * Draws whole pages as SVG from text options: certificates, a poster, an invitation and a sheet of
 * rules. Each method lays down its background first, then suns or codes, then the words, because
 * later marks cover earlier ones. Most words pass through `line`, which centres them on a page 600
 * wide and shrinks what is too long. The keys of `sheets` are also the names in the pictures'
 * addresses, so renaming one breaks addresses already given out.
 */
import { lengthOf, letters, linesOf, qrMarks, rays, slope, svg, track } from './marks'

type Options = Record<string, string>

/**
 * The anchor is inherited by the texts inside, which makes their x the middle of the words instead
 * of their beginning.
 */
const centred = (marks: string[]) => `<g text-anchor="middle">${marks.join('')}</g>`

/** In the middle of a sheet. A name that is too long for it gets smaller letters. */
const line = (text: string, y: number, size: number, colour = '#3B465C', weight = 400) =>
  letters(text, { x: 300, y, size: Math.min(size, 520 / lengthOf(text)), colour, weight })

/** Whole pages that a learner keeps or shows to friends. */
export const sheets = {
  certificate({ name = '', course = '', hours = '', day = '', maker = '' }: Options) {
    const frame =
      '<path d="M0 0h600v820H0Z" fill="#FFF"/><path d="M24 24h552v772H24Z" fill="none" stroke="#2560E0" stroke-width="2"/>'
    // `lit` equals `count` here, a full dial for a finished course; the sample below lights a part
    // of its dial.
    const dial = rays(300, 190, 56, { length: 14, litLength: 22, lit: 25, count: 25, colour: '#3977FF', width: 3 })
    const words = [
      line('培训证书', 280, 48, '#13265E', 600),
      line(name, 400, 40, '#2560E0', 600),
      line('已完成以下课程的学习，成绩合格', 460, 22),
      line(course, 520, 28, '#121B2F', 600),
      line(`共计 ${hours} 学时，特发此证`, 570, 22),
      line(maker, 700, 22, '#13265E', 600),
      line(day, 736, 18),
    ]
    return svg(600, 820, frame + dial + centred(words))
  },

  sampleCertificate({ level = '' }: Options) {
    const frame =
      '<path d="M0 0h600v380H0Z" fill="#FFF"/><path d="M18 18h564v344H18Z" fill="none" stroke="#2560E0" stroke-width="2"/>'
    // The level sets how much of the dial is lit: level 2 lights 10 of the 21 rays, level 3 lights
    // 15.
    const dial = rays(300, 110, 36, {
      length: 10,
      litLength: 18,
      lit: Number(level) * 5,
      count: 21,
      colour: '#3977FF',
      width: 3,
    })
    const words = [
      line('项目管理专业人员能力评价证书', 170, 30, '#13265E', 600),
      line(`CSPM-${level}`, 245, 52, '#2560E0', 700),
      line('样张 · 不作为凭证使用', 320, 18),
    ]
    return svg(600, 380, frame + dial + centred(words))
  },

  /** A headline over the track, and below it lines joined by "|". */
  poster({ over = '', title = '', lines = '' }: Options) {
    const night = `<defs>${slope('p', ['#0B1638', '#1A3D96', '#3977FF'], false)}</defs><path d="M0 0h600v800H0Z" fill="url(#p)"/>`
    const sun = rays(300, 600, 70, { length: 18, litLength: 30, lit: 17, count: 29, colour: '#FFF', width: 3 })
    const way = track(300, { top: 612, bottom: 790, far: 16, near: 220, count: 10, colour: '#CFDDFF' })
    // Rows are 52 apart from 270 on, so a fifth stands at 478. A sixth would stand at 530, exactly
    // where the sun of radius 70 around 600 begins.
    const rows = lines.split('|').map((text, at) => line(text, 270 + at * 52, 26, '#E2EAFD'))
    return svg(
      600,
      800,
      night + sun + way + centred([line(over, 110, 24, '#9DBBFF'), line(title, 185, 48, '#FFF', 600), ...rows]),
    )
  },

  /** Asks friends to scan a code. */
  invitation({ over = '好友邀你一起领', title = '', note = '', code = '', hint = '扫码参团' }: Options) {
    const night = `<defs>${slope('p', ['#0B1638', '#1A3D96', '#3977FF'], false)}</defs><path d="M0 0h600v800H0Z" fill="url(#p)"/>`
    const words = [
      line(over, 110, 24, '#9DBBFF'),
      line(title, 185, 44, '#FFF', 600),
      line(note, 245, 26, '#E2EAFD'),
      line(hint, 710, 26, '#FFF'),
    ]
    // The code is 320 wide, and 140 on either side centres it. It reaches from 330 down to 650,
    // between the note at 245 and the hint at 710.
    return svg(600, 800, `${night}<g transform="translate(140 330)">${qrMarks(code, 320)}</g>${centred(words)}`)
  },

  /** A title and paragraphs joined by "|". */
  rules({ title = '', lines = '' }: Options) {
    // The empty row after each paragraph makes the gap and counts towards the height. One
    // paragraph of two lines gives 3 rows and a sheet 270 high.
    const rows = lines.split('|').flatMap((text) => [...linesOf(text, 17, 4), ''])
    const height = 150 + rows.length * 40
    const head = centred([letters(title, { x: 300, y: 84, size: 36, colour: '#121B2F', weight: 600 })])
    const body = rows.map((text, at) => letters(text, { x: 48, y: 156 + at * 40, size: 28, colour: '#3B465C' }))
    return svg(600, height, `<path d="M0 0h600v${height}H0Z" fill="#FFF"/>${head}${body.join('')}`)
  },
}

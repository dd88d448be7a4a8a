import { lengthOf, letters, linesOf, slope, svg } from './marks'
import { medallion, type Motif } from './things'

/** What a title speaks of, and the things that stand for it. */
const subjects: [RegExp, Motif[]][] = [
  [/双证|续证/, ['certificate']],
  [/模考|模拟|估分|测评|限时/, ['timer', 'cup']],
  [/计划|日历|安排|考情|报名|报考/, ['calendar']],
  [/公式|挣值/, ['cards']],
  [/速记|术语|词|要点/, ['notebook']],
  [/图解|导图|入门|零基础/, ['lamp']],
  [/案例|情景|录播|视频/, ['screen']],
  [/考点|精讲|手册|教材|讲义/, ['book']],
  [/真题|错题|题库|习题|计算题|刷题/, ['pens']],
  [/通关|冲刺|押题|晋级|督学/, ['summit', 'cup']],
  [/直播|答疑|导学/, ['headphones']],
]
const others: Motif[] = ['certificate', 'screen', 'book', 'notebook', 'summit']

const papers = [
  { colours: ['#13265E', '#2F66E8'], title: '#FFF', note: '#C9D9FF' },
  { colours: ['#DCE7FF', '#F4F7FF'], title: '#13265E', note: '#3B465C' },
  { colours: ['#0B1638', '#27479C'], title: '#FFF', note: '#C9D9FF' },
  { colours: ['#BFD2FF', '#E2EAFD'], title: '#13265E', note: '#3B465C' },
  { colours: ['#2560E0', '#3977FF'], title: '#FFF', note: '#FFF' },
  { colours: ['#DDE3EF', '#F8F9FC'], title: '#16213D', note: '#3B465C' },
]

const sumOf = (text: string) => [...text].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 99_991, 7)

function lookOf(title: string) {
  const sum = sumOf(title)
  const motifs = subjects.find(([words]) => words.test(title))?.[1] ?? others
  return { paper: papers[sum % papers.length]!, motif: motifs[Math.floor(sum / papers.length) % motifs.length]! }
}

/** Type sizes with the letters that fit beside the thing, and the lines below each other. */
const sizes = [
  { size: 18, width: 4, most: 1 },
  { size: 15, width: 5, most: 2 },
  { size: 12.5, width: 6, most: 3 },
  { size: 9.5, width: 8, most: 4 },
]

/** As large as it fits, in lines of like length. */
function setTitle(title: string) {
  const { size, width, most } = sizes.find((each) => linesOf(title, each.width, 9).length <= each.most) ?? sizes.at(-1)!
  const lines = linesOf(title, width, most)
  for (let narrower = Math.ceil(lengthOf(title) / lines.length); narrower < width; narrower++) {
    const even = linesOf(title, narrower, 9)
    if (even.length === lines.length) return { size, lines: even }
  }
  return { size, lines }
}

/**
 * What a course or a material is about: its title beside a thing, below them the exam and who teaches. Lists lay a tag
 * over the upper left corner, or show only the left half.
 */
export function drawCover({ title = '', subject = '', teacher = '' }: Record<string, string>) {
  const { paper, motif } = lookOf(title + subject)
  const { size, lines } = setTitle(title.replace(subject, '').replace(/^[\s：:·]+/, '') || title)
  const spacing = size * (lines.length > 2 ? 1.1 : 1.18)
  const middle = 49 - ((lines.length - 1) * spacing) / 2 + size * 0.36
  const top = Math.max(middle, 31 + size * 0.9)
  const noteSize = Math.min(8, 72 / lengthOf(subject))
  const texts = [
    ...lines.map((line, at) => letters(line, { x: 10, y: top + at * spacing, size, colour: paper.title, weight: 700 })),
    letters(subject, { x: 10, y: 83, size: noteSize, colour: paper.note }),
    `<g text-anchor="middle">${letters(teacher, { x: 121, y: 83, size: 8, colour: paper.note })}</g>`,
  ]
  return svg(
    640,
    368,
    `<defs>${slope('p', paper.colours)}</defs><g transform="scale(4)"><path d="M0 0h160v92H0Z" fill="url(#p)"/>
    ${medallion(motif, 121, 41, 26)}${texts.join('')}</g>`,
  )
}

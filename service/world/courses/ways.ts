import { isAllWords, type Section, type Shiti } from '../bank/attempts/shiti'
import { crowdOf, everyArea, shitisIn } from '../bank/papers/bank'
import { isSkill, keySentences } from './keySentences'

/** A way to teach an area of knowledge: how its lessons are called, and what its handout says. */
interface WayToTeach {
  lessonOn: (point: string) => string
  notesOn: (area: Section) => string[]
}

const plain = (text: string) =>
  text
    .replace(/<\/t[hd]><t[hd]>/g, '、')
    .replace(/<\/t[hd]><\/tr><tr><t[hd]>/g, '；')
    .replace(/<\/t[hd]><\/tr><\/table>/g, '。')
    .replace(/(<\/?(p|table|t[hdr])>|<br>)+ ?/g, ' ')
    .replace(/<[^>]+>/g, '')
    .trim()

/** With one mark at its end, whether it brings its own or not. */
const ended = (text: string) => (/[.!?]$/.test(text) ? `${text} ` : text.replace(/(?<![。！？])$/, '。'))

export const answerOf = ({ options, answer }: Shiti) =>
  options.length
    ? options
        .filter(({ key }) => answer.includes(key))
        .map(({ value }) => value)
        .join('；')
    : answer

/** A handout has no pictures and no sound, so it leaves out what is asked about them. */
const toldIn = (section: Section) => shitisIn(section).filter(isAllWords)

/** What is right or wrong needs no choices. */
export const choicesOf = ({ options }: Shiti) =>
  options.length > 2 ? options.map(({ key, value }) => `${key}. ${plain(value)}`) : []

/** A text that several tasks in a row ask about stands before the first of them. */
export const textBefore = ({ material }: Shiti, last?: Shiti) =>
  material && material.id !== last?.material?.id ? material.text : ''

/** Nothing where there is nothing to tell. */
const told = (label: string, text: string) => (text ? [`${label}：${text}`] : [])

/** With their tasks, since an explanation alone would speak of what isn't there. */
const solved = (shitis: Shiti[]) =>
  shitis.flatMap((shiti, at) => [
    ...told('材料', plain(textBefore(shiti, shitis[at - 1]))),
    `题目：${plain(shiti.tigan)}`,
    ...told('选项', choicesOf(shiti).join('　')),
    `答案：${ended(plain(answerOf(shiti)))}${plain(shiti.analysis)}`,
  ])

const storyLength = ({ tigan, material }: Shiti) => tigan.length + (material?.text.length ?? 0)

const FEW = 8

const fewBy = (area: Section, rank: (shiti: Shiti) => number) =>
  toldIn(area)
    .toSorted((one, other) => rank(one) - rank(other))
    .slice(0, FEW)

const outlineOf = ({ name, children }: Section) =>
  children.length ? `${name}（${children.map((part) => part.name).join('、')}）` : name

export const ways = {
  考点精讲: {
    lessonOn: (point) => point,
    notesOn: (area) => area.children.flatMap((point) => [`【${point.name}】`, ...solved(toldIn(point))]),
  },
  易错题串讲: {
    lessonOn: (point) => `${point}：错在哪一步`,
    notesOn: (area) => solved(fewBy(area, (shiti) => crowdOf(shiti).rightRate)),
  },
  案例拆解: {
    lessonOn: (point) => `${point}：现场发生了什么`,
    notesOn: (area) => solved(fewBy(area, (shiti) => -storyLength(shiti))),
  },
  考前速记: {
    lessonOn: (point) => `${point}：只记一句话`,
    notesOn: (area) =>
      area.children.flatMap((point) => [
        `${point.name}：${keySentences[point.name]}`,
        ...(isSkill(point.name) ? solved(fewBy(point, storyLength).slice(0, 1)) : []),
      ]),
  },
  真题带练: {
    lessonOn: (point) => `${point}：先做再讲`,
    notesOn: (area) => area.children.flatMap((point) => solved(toldIn(point).slice(0, 2))),
  },
  图解入门: {
    lessonOn: (point) => `${point}：在全图里的位置`,
    notesOn: (area) => [
      ...told('本章考点', area.children.map(outlineOf).join('；')),
      ...area.children.flatMap((point) => [
        `【${point.name}】`,
        ...solved(fewBy(point, (shiti) => -crowdOf(shiti).rightRate).slice(0, 2)),
      ]),
    ],
  },
} satisfies Record<string, WayToTeach>

export type Way = keyof typeof ways

const wayNames = Object.keys(ways) as Way[]

/** Each area has a handout for every way in which it is taught. */
export const handoutTitle = (area: Section, way: Way) => `${area.name} ${way}讲义`

export const lessonHandouts = everyArea.flatMap((area) =>
  wayNames.map((way) => ({
    title: handoutTitle(area, way),
    get paragraphs() {
      return ways[way].notesOn(area)
    },
  })),
)

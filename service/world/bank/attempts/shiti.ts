import { createHash } from 'node:crypto'
import { shitiTypes } from '@/config/kinds'
import type { ShitiOption, ShitiType } from '@/features/answering/calls'
import { random } from '../../random'

/** A question of the bank. */
export interface Shiti {
  id: number
  shitiType: ShitiType
  /** The stem, HTML. */
  tigan: string
  options: ShitiOption[]
  /** Option keys joined by ",", or the reference answer in HTML. */
  answer: string
  analysis: string
  /** What a teacher looks for in a written answer. One of the words between "|" is enough. */
  points: string[]
  material: { id: number; text: string } | null
  /** Its number within the material. */
  priority: number
  isFree: boolean
  isExpired: boolean
  /** Its options stand as the exam always prints them, so that learners know them by their letters. */
  isInOrder?: boolean
  audioUrl: string
  videoId: string
  /** Marks and name of a task, where its kind alone doesn't tell them. */
  score?: number
  tag?: string
  /** Written as a whole text, but without the summary that a thesis begins with. */
  isShortEssay?: boolean
}

type More = Partial<Pick<Shiti, 'isFree' | 'isExpired' | 'audioUrl' | 'videoId' | 'score' | 'tag'>>

export const isWritten = ({ shitiType }: Pick<Shiti, 'shitiType'>) =>
  shitiType === shitiTypes.written || shitiType === shitiTypes.essay

export const isEssay = ({ shitiType, isShortEssay }: Shiti) => shitiType === shitiTypes.essay || Boolean(isShortEssay)

/** Whether words can tell all that it asks about: there is nothing to hear or to look at. */
export const isAllWords = ({ material, tigan, audioUrl }: Shiti) =>
  !audioUrl && !`${material?.text}${tigan}`.includes('<img')

/** The same text always has the same id, wherever it moves to. */
export const idOf = (text: string) => Number.parseInt(createHash('md5').update(text).digest('hex').slice(0, 7), 16)

const shiti = (shitiType: ShitiType, tigan: string, rest: Partial<Shiti>): Shiti => ({
  id: idOf(tigan),
  shitiType,
  tigan,
  options: [],
  answer: '',
  analysis: '',
  points: [],
  material: null,
  priority: 0,
  isFree: true,
  isExpired: false,
  audioUrl: '',
  videoId: '',
  ...rest,
})

const lettered = (values: string[]): ShitiOption[] => values.map((value, at) => ({ key: 'ABCDEF'[at]!, value }))

/** The right options have a star in front. */
function chosen(shitiType: ShitiType, tigan: string, texts: string[], rest: Partial<Shiti>) {
  const options = lettered(texts.map((text) => text.replace(/^\*/, '')))
  const answer = options.flatMap(({ key }, at) => (texts[at]!.startsWith('*') ? key : [])).join()
  return shiti(shitiType, tigan, { options, answer, ...rest })
}

/** Their order is left to chance. */
const choice =
  (shitiType: ShitiType) =>
  (tigan: string, texts: string[], analysis: string, more: More = {}) =>
    chosen(shitiType, tigan, random(tigan).draw(texts), { analysis, ...more })

export const single = choice(shitiTypes.single)
export const multiple = choice(shitiTypes.multiple)

/** Of options that an exam always prints in the same order. */
export const singleInOrder = (tigan: string, texts: string[], analysis: string) =>
  chosen(shitiTypes.single, tigan, texts, { analysis, isInOrder: true })

/** One or several options are right, and the learner isn't told how many. */
export const indefinite = choice(shitiTypes.indefinite)

export const judge = (tigan: string, isTrue: boolean, analysis: string, more?: More) =>
  chosen(3, tigan, isTrue ? ['*正确', '错误'] : ['正确', '*错误'], { analysis, ...more })

export const subjective = (tigan: string, answer: string, points: string[], analysis: string, more?: More) =>
  shiti(5, tigan, { answer, points, analysis, ...more })

export const shortEssay = (tigan: string, answer: string, points: string[], analysis: string, more?: More) =>
  shiti(5, tigan, { answer, points, analysis, isShortEssay: true, ...more })

/** A thesis. Its task says how long it should be, wherever it is met. */
export const essay = (tigan: string, answer: string, points: string[], analysis: string, more?: More) =>
  shiti(7, `${tigan}<p>（正文建议 2000 字以上）</p>`, { answer, points, analysis, ...more })

/** Several questions about one text. */
export const material = (text: string, shitis: Shiti[]): Shiti[] =>
  shitis.map((each, at) => ({ ...each, material: { id: idOf(text), text }, priority: at + 1 }))

/** A knowledge point with its questions and the points within it. */
export interface Section {
  id: number
  name: string
  shitis: Shiti[]
  children: Section[]
}

export const section = (name: string, content: (Section | Shiti | Shiti[])[]): Section => {
  const parts = content.flat()
  const isSection = (part: Section | Shiti): part is Section => 'children' in part
  const made = {
    id: idOf(name),
    name,
    shitis: parts.filter((part): part is Shiti => !isSection(part)),
    children: parts.filter(isSection),
  }
  dealLetters(name, shitisIn(made))
  return made
}

export const shitisIn = (section: Section): Shiti[] => [...section.shitis, ...section.children.flatMap(shitisIn)]

/** Gives every letter its turn to be right. The section around deals again, so that its letters come out even too. */
function dealLetters(name: string, shitis: Shiti[]) {
  const { draw } = random(name)
  const decks = new Map<number, number[]>()
  for (const shiti of shitis.filter(({ shitiType, isInOrder }) => shitiType === shitiTypes.single && !isInOrder)) {
    const count = shiti.options.length
    const deck = decks.get(count)?.length ? decks.get(count)! : draw([...shiti.options.keys()])
    decks.set(count, deck)
    moveRight(shiti, deck.pop()!)
  }
}

/** The wrong options keep their order. */
function moveRight(shiti: Shiti, to: number) {
  const isRight = ({ key }: ShitiOption) => key === shiti.answer
  const values = shiti.options.filter((option) => !isRight(option)).map(({ value }) => value)
  values.splice(to, 0, shiti.options.find(isRight)!.value)
  shiti.options = lettered(values)
  shiti.answer = shiti.options[to]!.key
}

import { createHash } from 'node:crypto'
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
  audioUrl: string
  videoId: string
}

type More = Partial<Pick<Shiti, 'isFree' | 'isExpired' | 'audioUrl' | 'videoId'>>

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

/** The right options have a star in front. Which letter they get is left to chance. */
const choice =
  (shitiType: ShitiType) =>
  (tigan: string, texts: string[], analysis: string, more: More = {}) =>
    chosen(shitiType, tigan, random(tigan).draw(texts), { analysis, ...more })

function chosen(shitiType: ShitiType, tigan: string, texts: string[], rest: Partial<Shiti>) {
  const options = texts.map((text, at) => ({ key: 'ABCDEF'[at]!, value: text.replace(/^\*/, '') }))
  const answer = options.filter((_, at) => texts[at]!.startsWith('*')).map(({ key }) => key)
  return shiti(shitiType, tigan, { options, answer: answer.join(','), ...rest })
}

export const single = choice(0)
export const multiple = choice(1)
/** One or several options are right, and the learner isn't told how many. */
export const indefinite = choice(2)

export const judge = (tigan: string, isTrue: boolean, analysis: string, more?: More) =>
  chosen(3, tigan, isTrue ? ['*正确', '错误'] : ['正确', '*错误'], { analysis, ...more })

export const subjective = (tigan: string, answer: string, points: string[], analysis: string) =>
  shiti(5, tigan, { answer, points, analysis })

export const essay = (tigan: string, answer: string, points: string[], analysis: string) =>
  shiti(7, tigan, { answer, points, analysis })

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
  return {
    id: idOf(name),
    name,
    shitis: parts.filter((part): part is Shiti => !isSection(part)),
    children: parts.filter(isSection),
  }
}

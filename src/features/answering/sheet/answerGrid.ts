import { hasAnswer, isWorked, isWritten, type PaperQuestion } from './sheet'

export type GridLook = 'open' | 'answered' | 'right' | 'wrong'

export interface GridCell {
  stId: number
  /** As it stands on the cell. */
  number: number
  look: GridLook
  isMarked: boolean
  /** For grids whose groups each count from 1. */
  isCurrent?: boolean
}

export interface GridGroup {
  title: string
  cells: GridCell[]
}

/** What the grid reads of a question that is being answered. */
export type GridQuestion = Pick<
  PaperQuestion,
  | 'stId'
  | 'shitiType'
  | 'answer'
  | 'myAnswer'
  | 'falseAnswer'
  | 'imgUrl'
  | 'imagNetList'
  | 'introduction'
  | 'marked'
  | 'allTi'
  | 'testModel'
>

function judgedLook(question: GridQuestion): GridLook {
  const { answer, myAnswer, falseAnswer, imgUrl, imagNetList, testModel } = question
  if (isWritten(question)) return hasAnswer(question) || imgUrl || imagNetList.length ? 'answered' : 'open'
  if (answer && (myAnswer === answer || falseAnswer === answer)) return 'right'
  if (hasAnswer(question)) return 'wrong'
  return testModel === 'Learn' ? 'answered' : 'open'
}

/** Unless the answers are judged, it says only that there is one. */
export function questionLook(question: GridQuestion, isJudged: boolean): GridLook {
  if (isJudged) return judgedLook(question)
  return isWorked(question) ? 'answered' : 'open'
}

/** The questions of a paper under their headings, numbered throughout. */
export function answerGrid(questions: GridQuestion[], isJudged: boolean): GridGroup[] {
  const groups = new Map<string, GridCell[]>()
  questions.forEach((question, index) => {
    const { stId, marked, allTi } = question
    const look = questionLook(question, isJudged)
    if (!groups.has(allTi)) groups.set(allTi, [])
    groups.get(allTi)!.push({ stId, number: index + 1, look, isMarked: marked === 'Y' })
  })
  return Array.from(groups, ([title, cells]) => ({ title, cells }))
}

interface Result {
  stId: number
  /** Neither "Y" nor "N" where nobody has judged. */
  right: string
  worked: string
  marked: string
}

const resultLook = ({ right, worked }: Result): GridLook =>
  right === 'Y' ? 'right' : worked === 'Y' && right === 'N' ? 'wrong' : 'open'

/** The questions of a finished attempt; every group counts for itself. */
export const resultGrid = (groups: { tigan: string; xiaotiList: Result[] }[]): GridGroup[] =>
  groups.map(({ tigan, xiaotiList }) => ({
    title: tigan,
    cells: xiaotiList.map((result, index) => ({
      stId: result.stId,
      number: index + 1,
      look: resultLook(result),
      isMarked: result.marked === 'Y',
    })),
  }))

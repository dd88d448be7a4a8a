import type { ShitiDTO } from './calls'

export type GridLook = 'open' | 'answered' | 'right' | 'wrong'

export interface GridCell {
  stId: number
  /** As it stands on the cell. */
  number: number
  look: GridLook
  isMarked: boolean
}

export interface GridGroup {
  title: string
  cells: GridCell[]
}

/** What the grid reads of a question that is being answered; the answering page keeps more. */
export interface GridQuestion extends Pick<
  ShitiDTO,
  'stId' | 'shitiType' | 'answer' | 'myAnswer' | 'imgUrl' | 'introduction' | 'marked'
> {
  /** The heading of its group. */
  allTi?: string
  /** A right answer that the service hasn't accepted yet. */
  falseAnswer?: string
  imagNetList?: unknown[]
  /** "Learn" once the question was shown with its answer. */
  testModel?: string
}

export const isAnswered = (answer?: string) => !!answer && answer !== '未作答'

/** Whether there is an answer, and nothing on whether it is right. */
function plainLook({ myAnswer, falseAnswer, imagNetList, introduction }: GridQuestion): GridLook {
  return myAnswer || falseAnswer || imagNetList?.length || introduction ? 'answered' : 'open'
}

function judgedLook({ shitiType, answer, myAnswer, falseAnswer, imgUrl, imagNetList, testModel }: GridQuestion) {
  const isWritten = shitiType === 5 || shitiType === 7
  if (isWritten) return isAnswered(myAnswer) || imgUrl || imagNetList?.length ? 'answered' : 'open'
  if (answer && (myAnswer === answer || falseAnswer === answer)) return 'right'
  if (isAnswered(myAnswer)) return 'wrong'
  return testModel === 'Learn' ? 'answered' : 'open'
}

export const questionLook = (question: GridQuestion, isJudged: boolean): GridLook =>
  isJudged ? judgedLook(question) : plainLook(question)

/** The questions of a paper under their headings, numbered throughout. */
export function answerGrid(questions: GridQuestion[], isJudged: boolean): GridGroup[] {
  const groups = new Map<string, GridCell[]>()
  questions.forEach((question, index) => {
    const { stId, marked, allTi = '' } = question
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

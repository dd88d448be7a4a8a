import { shitiTypes } from '@/config/kinds'
import type { TestModel } from '../calls'
import { hasAnswer, isWritten, keysOf, type PaperOption, type PaperQuestion } from '../sheet/sheet'

/** Empty while answers are given; otherwise all questions, or the wrong ones, are read with their analysis. */
export type ViewType = '' | 'allAnaly' | 'errorAnaly'

/** How a paper is read. */
export interface Reading {
  testModel: TestModel
  viewType: ViewType
  /** In an exercise, an answer is judged as soon as it is given. */
  isAutoShow: boolean
}

export const isExam = ({ testModel, viewType }: Reading) => testModel === 'Exam' && !viewType
export const isExercise = ({ testModel, viewType }: Reading) => testModel === 'Exercise' && !viewType
export const isReview = ({ testModel, viewType }: Reading) => testModel === 'Learn' || Boolean(viewType)

/** Whether a question shows its right answer and its analysis. It then takes no answer any more. */
export function analysisShown(question: PaperQuestion, reading: Reading): boolean {
  if (!isExercise(reading)) return isReview(reading)
  return question.isParse || (reading.isAutoShow && !isWritten(question) && hasAnswer(question))
}

export type OptionState = '' | 'chosen' | 'right' | 'wrong' | 'struck'

/** How an option is drawn: wrong beats right, right beats chosen. */
export function optionState(question: PaperQuestion, { key, ischeck }: PaperOption, reading: Reading): OptionState {
  const { shitiType, answer, myAnswer, excludeMap } = question
  if (analysisShown(question, reading)) {
    const isRight = keysOf(answer).includes(key)
    if (isRight) return 'right'
    if (keysOf(myAnswer).includes(key)) return 'wrong'
  } else if (excludeMap[key]) return 'struck'

  // A single choice is never just chosen where it is judged at once.
  const isJudgedAtOnce = shitiType === shitiTypes.single && isExercise(reading) && reading.isAutoShow
  return ischeck && !isReview(reading) && !isJudgedAtOnce ? 'chosen' : ''
}

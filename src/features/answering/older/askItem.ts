import { olderShitiTypes } from '@/config/kinds'
import type { OptionState } from '../question/questionOptions'
import type { GridGroup, GridLook } from '../sheet/answerGrid'
import type { SheetEntry, SheetGroup, ShitiFigures, ShitiInfo, Solution } from './calls'
import { ANALYSIS, type Mode } from './paperTypes'

export interface ShitiAnalysis extends Solution, ShitiFigures {
  video: { playUrl: string }
  /** The service's record has come. Before that it holds only what the learner has entered. */
  isAjax: boolean
}

/** A question of the older pages, with what has been loaded of it so far. */
export interface AskItem extends SheetEntry {
  /** How this question is shown: as its page, until its analysis is opened. */
  mode: Mode
  info?: ShitiInfo
  analysis: Partial<ShitiAnalysis>
  /** Its answer is on the phone, and the service hasn't taken it yet. */
  isWaiting?: boolean
}

export const isSingle = (info?: ShitiInfo) =>
  info?.stType === olderShitiTypes.single || info?.stType === olderShitiTypes.judgement
export const isMultiple = (info?: ShitiInfo) =>
  info?.stType === olderShitiTypes.multiple || info?.stType === olderShitiTypes.indefinite
export const isChoice = (info?: ShitiInfo) => isSingle(info) || isMultiple(info)
export const isEssay = (info?: ShitiInfo) => info?.stType === olderShitiTypes.essay

type Standing = SheetEntry & Pick<AskItem, 'isWaiting'>

export const isAnswered = ({ worked, isWaiting }: Standing) => worked === 'Y' || Boolean(isWaiting)

/** The options of each sub-question, as they are drawn. */
export function optionListOf({ info, analysis: { myAnswerArray, answerArray }, mode }: AskItem) {
  function stateOf(sub: number, letter: string): OptionState {
    const isCheck = myAnswerArray?.[sub]?.includes(letter)
    const solution = mode === ANALYSIS ? answerArray?.[sub] : undefined
    if (!solution?.length) return isCheck ? 'chosen' : ''
    if (solution.includes(letter)) return 'right'
    return isCheck ? 'wrong' : ''
  }
  return (info?.questionMap ?? []).map((options, sub) =>
    Object.entries(options).map(([key, value]) => ({ key, value, state: stateOf(sub, key) })),
  )
}

/** The learner's letters after a tap on an option. */
export function afterChoosing({ info, analysis }: AskItem, sub: number, letter: string): string[][] {
  return info!.questionMap.map((_, at) => {
    const chosen = analysis.myAnswerArray?.[at] ?? []
    if (at !== sub) return chosen
    if (isSingle(info)) return [letter]
    return chosen.includes(letter) ? chosen.filter((each) => each !== letter) : [...chosen, letter].sort()
  })
}

/** An answer that nobody has judged is neither right nor wrong. */
export function lookOf(entry: Standing, isJudged: boolean): GridLook {
  if (!isAnswered(entry)) return 'open'
  if (!isJudged || entry.isWaiting || !entry.isRight) return 'answered'
  return entry.isRight === 'Y' ? 'right' : 'wrong'
}

/** Every group counts for itself. */
export const sheetGrid = (groups: SheetGroup<Standing>[], isJudged: boolean, current?: number): GridGroup[] =>
  groups.map(({ tigan, shitiList }) => ({
    title: tigan,
    cells: shitiList.map((entry, at) => ({
      stId: entry.stId,
      number: at + 1,
      look: lookOf(entry, isJudged),
      isMarked: entry.marked === 'Y',
      isCurrent: entry.stId === current,
    })),
  }))

/*
 * Translates between the bank and the older service, which treats single choices about one
 * material as one question with several parts. Ids from that service are resolved to an Ask first;
 * body, sheet entry and solution are then built from its parts. The caller supplies a lookup from
 * question to attempt, so the same code serves answers that lie in one attempt or in several. With
 * several parts, the verdict is drawn from all of them, but secrecy and remarks come from the
 * first.
 */
import { olderShitiTypes, shitiTypes } from '@/config/kinds'
import type { ShitiType } from '@/features/answering/calls'
import type { SheetEntry, ShitiInfo, Solution } from '@/features/answering/older/calls'
import { list } from '../../../protocol/params'
import type { World } from '../../world'
import { isRunningExam, isWorked, type PaperLog } from '../attempts/attempt'
import { isAwaited, markOf } from '../attempts/marking'
import type { Shiti } from '../attempts/shiti'
import { everyArea, shitiOf, shitisIn } from '../papers/bank'
import { tagOf } from '../papers/papers'

/**
 * A question as the older service puts it. Mostly that is one of the bank; but the single choices about one material
 * are its sub-questions, and it then has the material's id.
 */
export interface Ask {
  /**
   * The id of the question itself, or of the material if there are several parts.
   */
  id: number
  parts: [Shiti, ...Shiti[]]
}

/**
 * Gathered once, when the module loads, over all areas. Multiple choices and written questions
 * about a material aren't in it and stay single asks.
 */
const aboutMaterials = everyArea
  .flatMap(shitisIn)
  .filter(({ material, shitiType }) => material && shitiType === shitiTypes.single)

/**
 * An id that is undefined becomes NaN, which equals nothing, so a question without material yields
 * undefined. So does a material with just one single choice: there is nothing to join.
 */
function joined(materialId: unknown): Ask | undefined {
  const [first, ...others] = aboutMaterials.filter(({ material }) => material!.id === Number(materialId))
  return first && others.length ? { id: first.material!.id, parts: [first, ...others] } : undefined
}

/**
 * Questions of the bank come first, so a material whose id is also a question's id can't be
 * reached this way.
 */
export function askOf(id: unknown): Ask | undefined {
  const shiti = shitiOf(id)
  return shiti ? { id: shiti.id, parts: [shiti] } : joined(id)
}

/** Notes, marks and the like hang on a question of the bank: of several, on the first. */
export const bankIdOf = (id: unknown) => askOf(id)?.parts[0].id ?? 0

/** Sub-questions are joined only where all of them are present. */
export function asksOf(stIds: number[]): Ask[] {
  // Say material 9 has the questions 1, 2 and 3. Then 1, 2, 3, 7 gives the asks 9 and 7, while 1,
  // 2, 7 gives 1, 2 and 7, as 3 is absent. An id that leads nowhere is dropped.
  return stIds.flatMap((stId) => {
    const shiti = shitiOf(stId)
    const whole = joined(shiti?.material?.id)
    const isPart = whole?.parts.includes(shiti!) && whole.parts.every(({ id }) => stIds.includes(id))
    if (!isPart) return askOf(stId) ?? []
    // The joined ask takes the place of its first part, and the other parts add nothing, or it
    // would appear once for each.
    return whole!.parts[0] === shiti ? whole! : []
  })
}

/**
 * Typed as a full record, so a new ShitiType doesn't compile until it has its older number here.
 */
const stTypes: Record<ShitiType, number> = {
  [shitiTypes.single]: olderShitiTypes.single,
  [shitiTypes.multiple]: olderShitiTypes.multiple,
  [shitiTypes.indefinite]: olderShitiTypes.indefinite,
  [shitiTypes.judgement]: olderShitiTypes.judgement,
  [shitiTypes.written]: olderShitiTypes.written,
  [shitiTypes.essay]: olderShitiTypes.essay,
}

/**
 * The first part speaks for all, since only single choices are ever joined.
 */
export const isChoice = ({ parts: [first] }: Ask) => first.options.length > 0

/**
 * The material is in tigan either way. A choice has its stems there too, and question stays empty;
 * a written one has its stem in question and no questionMap.
 */
export function bodyOf(ask: Ask): ShitiInfo {
  const { id, parts } = ask
  const [{ shitiType, material, tigan, audioUrl }] = parts
  const stems = parts.length > 1 ? parts.map((part, at) => `<p>【问题${at + 1}】${part.tigan}</p>`).join('') : tigan
  const text = material ? `<div>${material.text}</div>` : ''
  return {
    id,
    stType: stTypes[shitiType],
    stTypeName: tagOf(ask.parts[0]),
    tigan: isChoice(ask) ? text + stems : text,
    question: isChoice(ask) ? '' : stems,
    audioUrl,
    questionMap: isChoice(ask) ? parts.map(({ options }) => Object.fromEntries(options.map(toPair))) : [],
  }
}

const toPair = ({ key, value }: Shiti['options'][number]) => [key, value]

/** The attempt that holds the learner's answer to a question, if there is one. */
export type LogOfShiti = (shiti: Shiti) => PaperLog | undefined

/**
 * Sums up the parts as one entry. It is marked if any part is.
 */
export function entryOf(world: World, { id, parts }: Ask, logOf: LogOfShiti): SheetEntry {
  const marked = parts.some((shiti) => logOf(shiti)?.marked.includes(shiti.id)) ? 'Y' : 'N'
  // Unanswered in an attempt that hasn't ended. One such part is enough to make the whole ask
  // unworked and without verdict, even if the others are answered. A part without an attempt isn't
  // open in this sense.
  const isStillOpen = (shiti: Shiti) => {
    const log = logOf(shiti)
    return log && log.workState !== 'End' && !isWorked(log.answers[shiti.id])
  }
  if (parts.some(isStillOpen)) return { stId: id, worked: 'N', isRight: '', marked }

  const marks = parts.flatMap((shiti) => {
    const log = logOf(shiti)
    return log ? markOf(world, log, shiti) : []
  })
  const verdicts = marks.map(({ right }) => right)
  // All parts need a mark. If two of three are right and the third was never in an attempt, there
  // are two marks for three parts, and the entry says N.
  const isAllRight = marks.length === parts.length && verdicts.every((right) => right === 'Y')
  // One wrong part settles the matter, whatever else is awaited. Without one, an awaited mark
  // keeps isRight empty.
  const isOpen = !verdicts.includes('N') && marks.some(isAwaited)
  return {
    stId: id,
    worked: parts.some((shiti) => isWorked(logOf(shiti)?.answers[shiti.id])) ? 'Y' : 'N',
    isRight: isAllRight ? 'Y' : !isOpen && verdicts.some(Boolean) ? 'N' : '',
    marked,
  }
}

export function solutionOf(world: World, ask: Ask, logOf: LogOfShiti): Solution {
  const [first] = ask.parts
  const log = logOf(first)
  // While an exam runs, the reference answers, explanations and video are blanked. What the
  // learner wrote is still returned.
  const isSecret = log && isRunningExam(log)
  const told = (text: string) => (isSecret ? '' : text)
  const choices = isChoice(ask) ? ask.parts : []
  const written = isChoice(ask) ? undefined : log?.answers[first.id]
  // The mark of the first part only. Its score is passed on once there is a verdict; until then
  // myScore is empty and not 0.
  const mark = log && markOf(world, log, first)
  return {
    answer: told(first.answer),
    analysis: told(first.analysis),
    answerArray: choices.map(({ answer }) => list(told(answer))),
    myAnswerArray: choices.map((shiti) => list(logOf(shiti)?.answers[shiti.id]?.answer)),
    analysisArray: isSecret ? [] : choices.map(({ analysis }) => [analysis]),
    videoId: told(first.videoId),
    subjectiveAnswer: written?.answer ?? '',
    subjectiveAnswerImgList: list(written?.imgUrl),
    introduction: written?.introduction ?? '',
    introductionImgList: list(written?.introductionImg),
    remarkState: mark?.remarkState === 'Passed' ? 'Y' : 'N',
    remark: mark?.remark ?? '',
    remarkTime: mark?.time ?? '',
    myScore: mark?.right ? mark.score : '',
    teacherAttachs: [],
  }
}

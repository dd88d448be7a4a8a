import { num } from '../../protocol/params'
import { isWritten } from '../bank/attempts/shiti'
import { areasOf, isAskedIn, shitiOf, shitisIn } from '../bank/papers/bank'
import { chapters, videosOf } from '../courses/courses'
import { bankingExam, mainExam, recordAt } from '../exams/examRecords'
import type { World } from '../world'

/** What notes, questions, replies and error reports have in common. */
export interface Writing {
  id: number
  /** 0 for people outside this small world. */
  learnerId: number
  /** HTML, as the learner's editor made it. */
  content: string
  /** Pictures, joined by ",". */
  imgUrl: string
  time: string
}

/**
 * What is written about.
 *
 * | `dataType`                 | `dataId` | `srcDataId` | `srcDataItemId` |
 * | -------------------------- | -------- | ----------- | --------------- |
 * | "Shiti"                    | question | paper       |                 |
 * | "Correction"               | question | answer      | attempt         |
 * | "Video"                    | video    | course      | chapter         |
 * | "EBook", "Ebook" (handout) | chapter  | book        | chapter         |
 * | "Authority"                |          |             |                 |
 */
export interface Anchor {
  subjectPath: string
  dataType: string
  dataId: number
  srcDataId: number
  srcDataItemId: number
}

export const anchorOf = (sent: Partial<Record<keyof Anchor, string>>): Anchor => ({
  subjectPath: sent.subjectPath ?? '',
  // The older pages spell it so.
  dataType: sent.dataType === 'ShiTi' ? 'Shiti' : sent.dataType || 'Authority',
  dataId: num(sent.dataId),
  srcDataId: num(sent.srcDataId),
  srcDataItemId: num(sent.srcDataItemId),
})

/** What was written about a marked answer stands under its question. */
export const kindOf = ({ dataType }: Anchor) => (dataType === 'Correction' ? 'Shiti' : dataType)

/** The question, course or book under which it is listed. */
export const homeOf = (anchor: Anchor) => (kindOf(anchor) === 'Shiti' ? anchor.dataId : anchor.srcDataId)

/** A question of the bank belongs to whatever asks it, all else to the exam in which it was written. */
function isInSubject(anchor: Anchor, subjectPath: string) {
  const shiti = kindOf(anchor) === 'Shiti' && shitiOf(anchor.dataId)
  return shiti ? isAskedIn(shiti, subjectPath) : recordAt(anchor.subjectPath) === recordAt(subjectPath)
}

/** A list is of one question, course or book, or else of a subject; without a `type` it holds every kind. */
export const isListed = (anchor: Anchor, asked: { subjectPath: string; type?: string; dataId?: string }) =>
  (!asked.type || kindOf(anchor) === asked.type) &&
  (num(asked.dataId) ? homeOf(anchor) === num(asked.dataId) : isInSubject(anchor, asked.subjectPath))

// For seeds

export const anchored = (dataType: string, dataId = 0, srcDataId = 0, srcDataItemId = 0): Anchor => ({
  subjectPath: mainExam.path,
  dataType,
  dataId,
  srcDataId,
  srcDataItemId,
})

export const choiceQuestions = areasOf(mainExam.path)
  .flatMap(shitisIn)
  .filter((shiti) => !isWritten(shiti))

export const onShiti = (words: string) =>
  anchored('Shiti', choiceQuestions.find(({ tigan }) => tigan.includes(words))!.id)

export function onBankingShiti(words: string): Anchor {
  const { id } = areasOf(bankingExam.path)
    .flatMap(shitisIn)
    .find(({ tigan }) => tigan.includes(words))!
  return { ...anchored('Shiti', id), subjectPath: bankingExam.path }
}

export function inLesson(world: World, title: string) {
  const { id, courseId } = chapters(world).find((chapter) => chapter.title === title)!
  return anchored('Video', videosOf(world, id)[0]!.id, courseId, id)
}

export const inBook = (chapterId: number) => anchored('EBook', chapterId, 701, chapterId)

export const numbered = <Row>(rows: Row[]) => rows.map((row, at) => ({ id: at + 1, ...row }))

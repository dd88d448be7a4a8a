import { num } from '../../protocol/params'
import { examsAsking } from '../bank/access'
import { isWritten } from '../bank/attempts/shiti'
import { areasOf, isAskedIn, shitiOf, shitisIn } from '../bank/papers/bank'
import { chapters, courseOf, videosOf } from '../courses/courses'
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
  /** Of a lesson, since a contest's lecture is taken down after some weeks, while what was written about it stays. */
  courseName?: string
}

export const anchorOf = (sent: Partial<Record<Exclude<keyof Anchor, 'courseName'>, string>>): Anchor => ({
  subjectPath: sent.subjectPath ?? '',
  // The older pages spell it so.
  dataType: sent.dataType === 'ShiTi' ? 'Shiti' : sent.dataType || 'Authority',
  dataId: num(sent.dataId),
  srcDataId: num(sent.srcDataId),
  srcDataItemId: num(sent.srcDataItemId),
})

/** What was written about a marked answer stands under its question. */
export const kindOf = ({ dataType }: Anchor) => (dataType === 'Correction' ? 'Shiti' : dataType)

/** What is kept of it, so that it can still be told when its course is gone. */
export const keptAnchor = (world: World, { dataType, srcDataId }: Anchor) =>
  dataType === 'Video' ? { courseName: courseOf(world, srcDataId)?.name } : {}

/** The question, course or book under which it is listed. */
export const homeOf = (anchor: Anchor) => (kindOf(anchor) === 'Shiti' ? anchor.dataId : anchor.srcDataId)

/**
 * A lesson or a question belongs to its own exam, though another may be chosen while the learner writes there. Of several
 * exams that ask a question, it is the one that the learner has bought.
 */
export function subjectOf(world: World, anchor: Anchor & Partial<Pick<Writing, 'learnerId'>>) {
  const { dataType, dataId, srcDataId, subjectPath, learnerId: id = 0 } = anchor
  if (dataType === 'Video') return recordAt(courseOf(world, srcDataId)?.classifyId ?? '')?.path || subjectPath
  const shiti = kindOf(anchor) === 'Shiti' && shitiOf(dataId)
  if (!shiti || isAskedIn(shiti, subjectPath)) return subjectPath
  const [path = subjectPath] = examsAsking(world, { id }, shiti)
  return examPathOf(path)
}

const examPathOf = (path: string) => recordAt(path)?.path ?? path

/** Only questions of the bank belong to one class. A lesson, a book or a teacher is there for the whole exam. */
function isInSubject(world: World, anchor: Anchor, subjectPath: string) {
  const own = [anchor.subjectPath, subjectOf(world, anchor)]
  const shiti = kindOf(anchor) === 'Shiti' && shitiOf(anchor.dataId)
  if (shiti) return isAskedIn(shiti, subjectPath) || own.includes(subjectPath)
  return own.map(examPathOf).includes(examPathOf(subjectPath))
}

/** A list is of one question, course or book, or else of a subject; without a `type` it holds every kind. */
export const isListed = (
  world: World,
  anchor: Anchor,
  asked: { subjectPath: string; type?: string; dataId?: string },
) =>
  (!asked.type || kindOf(anchor) === asked.type) &&
  (num(asked.dataId) ? homeOf(anchor) === num(asked.dataId) : isInSubject(world, anchor, asked.subjectPath))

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

import { paperTypes } from '@/config/kinds'
import { refuse } from '../../../protocol/answers'
import { isLetIn } from '../../contests/contestEntries'
import { levelOf } from '../../courses/rights'
import { mainExam } from '../../exams/examRecords'
import type { Learner } from '../../people/people'
import { records, type World } from '../../world'
import { isOpenTo, isReadable, opener, practisable } from '../access'
import { collections } from '../collections'
import { errorBookOf } from '../errorBook'
import { latestOf } from '../figures'
import { areasOf, banksAt, crowdOf, isAskedIn, sectionOf, sectionsOf, shitisIn, shitiOf, wayTo } from '../papers/bank'
import { grouped, paperOf, pathOfPaper, typeNames, type Paper } from '../papers/papers'
import { shitisOf } from './attempt'
import { isMissed } from './marking'
import { paperLogs } from './paperLogs'
import type { Shiti } from './shiti'

/** A right that was checked. Its key opens the item it was given for, nothing else. */
interface Grant extends Asked {
  id: number
  learnerId: number
  key: string
}

export const grants = records<Grant>('grants')

type Run = Pick<Paper, 'paperName' | 'groups' | 'duration'>

export interface Asked {
  subjectPath: string
  paperType: number
  dataId: number
  /** Several knowledge points at once; `dataId` is the first of them. */
  sectionIds?: number[]
  /** A point is asked from its first question on, whatever is answered. */
  isAfresh?: boolean
}

/** The questions of the knowledge points that are asked for; 0 asks for all that these areas hold. */
function scopeOf({ dataId, sectionIds = [], subjectPath }: Asked): Shiti[] {
  const named = (sectionIds.length ? sectionIds : [dataId]).flatMap((id) => sectionOf(id) ?? [])
  return (dataId ? named : areasOf(subjectPath)).flatMap(shitisIn)
}

/** The same of what the learner has met, also in papers only. */
const isWithin =
  ({ dataId, sectionIds = [], subjectPath }: Asked) =>
  (shiti: Shiti) =>
    dataId ? wayTo(shiti).some(({ id }) => id === dataId || sectionIds.includes(id)) : isAskedIn(shiti, subjectPath)

const openTo = (world: World, learner: Learner, { subjectPath }: Asked, shitis: Shiti[]) =>
  practisable(
    shitis.filter((shiti) => isAskedIn(shiti, subjectPath)),
    opener(world, learner, subjectPath),
  )

/** What a practice run draws its questions from, by its type. */
const sources: Record<number, (world: World, learner: Learner, asked: Asked) => Shiti[]> = {
  /** The wrong and open questions of an earlier attempt. */
  [paperTypes.attemptErrors](world, learner, { dataId }) {
    const log = paperLogs(world, learner).byId(dataId)
    return log ? shitisOf(log).filter((shiti) => isMissed(world, log, shiti)) : []
  },
  [paperTypes.frequentPoint]: pointsOf,
  [paperTypes.point]: pointsOf,
  [paperTypes.errorBook](world, learner, asked) {
    return errorBookOf(world, learner)
      .map(({ shiti }) => shiti)
      .filter(isWithin(asked))
  },
  [paperTypes.frequentErrors]: (world, learner, asked) =>
    openTo(world, learner, asked, frequentErrorsIn(world, learner, scopeOf(asked))),
  /** What was kept last comes first, as in its list. */
  [paperTypes.collection](world, learner, asked) {
    return collections(world, learner)
      .toReversed()
      .flatMap(({ stId }) => shitiOf(stId) ?? [])
      .filter((shiti) => isWithin(asked)(shiti) && isReadable(world, learner, shiti))
  },
  [paperTypes.pointErrors](world, learner, asked) {
    const latest = latestOf(world, learner)
    return scopeOf(asked).filter(({ id }) => latest.get(id)?.right === 'N')
  },
}

const pointTypes = [paperTypes.frequentPoint, paperTypes.point]

export const isAtPoint = ({ paperType }: Pick<Asked, 'paperType'>) => pointTypes.includes(paperType)

const drawnFromPoints = [...pointTypes, paperTypes.frequentErrors]

/** Whether it holds questions that the learner hasn't met before, and in no paper. */
export const isDrawnFromPoints = ({ paperType }: Pick<Asked, 'paperType'>) => drawnFromPoints.includes(paperType)

/** What goes wrong often: for all learners, or for this one. */
export function frequentErrorsIn(world: World, learner: Learner | null, scope: Shiti[]) {
  const own = new Set(errorBookOf(world, learner).map(({ shiti }) => shiti))
  return scope.filter((shiti) => own.has(shiti) || crowdOf(shiti).rightRate < 60)
}

/** A point goes on with what isn't answered yet, and begins anew when nothing is left. */
function pointsOf(world: World, learner: Learner, asked: Asked) {
  const latest = latestOf(world, learner)
  const scope = openTo(world, learner, asked, scopeOf(asked))
  const left = scope.filter(({ id }) => !latest.has(id))
  return left.length && !asked.isAfresh ? left : scope
}

/** What an attempt at this item consists of. */
export function runOf(world: World, learner: Learner, asked: Asked, num?: number): Run {
  const { paperType, dataId, subjectPath, sectionIds = [] } = asked
  const paper = paperOf(world, dataId)
  // Contests are begun by calls of their own, and never to be learnt by heart.
  if (paper?.paperType === paperType && paperType !== paperTypes.contest) return paper

  const found = sectionsOf(subjectPath).length ? (sources[paperType]?.(world, learner, asked) ?? []) : []
  if (!found.length) throw refuse('NO_SHITI', '暂无可以练习的试题')
  const shitis = found.slice(0, num || undefined)
  const redone = paperType === paperTypes.attemptErrors && paperLogs(world, learner).byId(dataId)
  const points = (sectionIds.length ? sectionIds : [dataId]).flatMap((id) => sectionOf(id)?.name ?? [])
  const name = redone ? redone.paperName : points.join() || typeNames[paperType]!
  return { paperName: name, groups: grouped(shitis), duration: shitis.length * 2 }
}

/** A paper belongs to its own exam or class. A phone names the one last looked at. */
export const ownPathed = (world: World, asked: Asked): Asked => ({
  ...asked,
  subjectPath: pathOfPaper(world, asked.dataId) ?? asked.subjectPath,
})

/** Whether a learner may begin an item. */
export function mayStart(world: World, learner: Learner, { subjectPath, paperType, dataId }: Asked): boolean {
  if (paperType === paperTypes.contest) return isLetIn(world, learner, dataId)
  const paper = paperOf(world, dataId)
  if (paper?.paperType !== paperType) {
    const isClosed =
      isDrawnFromPoints({ paperType }) && banksAt(subjectPath).every(({ isForStudents }) => isForStudents)
    return paperType in sources && (!isClosed || levelOf(world, learner, subjectPath) !== 'L0')
  }
  return isOpenTo(world, learner, subjectPath, paper)
}

/** What the learner may read again without an attempt: collections, the error book, the answered part of a point. */
export function readingOf(
  world: World,
  learner: Learner,
  paperType: number,
  dataId: number,
  subjectPath = mainExam.path,
): Shiti[] {
  const asked = { subjectPath, paperType, dataId }
  if (!isAtPoint(asked)) return sources[paperType]?.(world, learner, asked) ?? []
  const latest = latestOf(world, learner)
  return scopeOf(asked).filter(({ id }) => latest.has(id))
}

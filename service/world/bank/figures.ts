import type { Rate } from '@/core/formats/rate'
import type { EstimateChart, SectionTreeNode } from '@/features/practice/calls'
import type { Learner } from '../people/people'
import { dayText } from '../time'
import { records, type World } from '../world'
import { opener, practisable } from './access'
import { isRunningExam, isWorked, type PaperLog } from './attempts/attempt'
import { markOf } from './attempts/marking'
import { allLogsOf } from './attempts/ownLogs'
import type { Section, Shiti } from './attempts/shiti'
import { areasOf, isFiledUnder, sectionOf, sectionsOf, shitisIn, shitiOf, wayTo } from './papers/bank'

/** A knowledge point that the learner began afresh: what was answered before no longer counts. */
interface Reset {
  id: number
  learnerId: number
  sectionId: number
  time: number
}

export const resets = records<Reset>('sectionResets')

export interface Done {
  shiti: Shiti
  log: PaperLog
  right: 'Y' | 'N' | ''
  time: number
}

/** Every accepted answer of a learner, oldest first, those of an exam once it is handed in. All figures come from here. */
export function doneBy(world: World, learner: Learner | null): Done[] {
  return allLogsOf(world, learner)
    .filter((log) => !isRunningExam(log))
    .flatMap((log) =>
      Object.entries(log.answers).flatMap(([id, answer]) => {
        const shiti = shitiOf(id)
        return shiti && isWorked(answer)
          ? [{ shiti, log, right: markOf(world, log, shiti).right, time: answer.time }]
          : []
      }),
    )
    .sort((one, other) => one.time - other.time)
}

/** The latest of these answers to each question. */
export const latestIn = (done: Done[]) => new Map(done.map((each) => [each.shiti.id, each]))

/** What was last answered to each question, unless its knowledge point was begun afresh. */
export function latestOf(world: World, learner: Learner | null): Map<number, Done> {
  const own = resets(world, learner)
  const counts = ({ shiti, time }: Done) =>
    !own.some((reset) => reset.time >= time && wayTo(shiti).some(({ id }) => id === reset.sectionId))
  return latestIn(doneBy(world, learner).filter(counts))
}

/** To begin a point that is done is to begin it afresh. */
export function resetIfDone(
  world: World,
  learner: Learner,
  { dataId: sectionId, subjectPath }: Pick<PaperLog, 'dataId' | 'subjectPath'>,
) {
  const section = sectionOf(sectionId)
  const latest = latestOf(world, learner)
  const isDone = section && countedIn(section, latest, opener(world, learner, subjectPath)).every(isIn(latest))
  if (isDone) resets(world).add({ learnerId: learner.id, sectionId, time: world.ms })
}

/** A hundred only where nothing is left. */
export const percent = (part: number, whole: number) =>
  whole ? Math.min(Math.round((part * 100) / whole), part < whole ? 99 : Infinity) : 0

/** Of the judged answers: one that waits for its teacher isn't wrong. */
export function rightRateOf(answers: Done[]): Rate {
  const judged = answers.filter(({ right }) => right)
  if (answers.length && !judged.length) return ''
  return percent(judged.filter(({ right }) => right === 'Y').length, judged.length)
}

const isIn =
  (latest: Map<number, Done>) =>
  ({ id }: Shiti) =>
    latest.has(id)

/** A point is done when all that the learner can open of it is. */
const countedIn = (section: Section, latest: Map<number, Done>, isOpen: (shiti: Shiti) => boolean) =>
  practisable(shitisIn(section), (shiti) => isOpen(shiti) || latest.has(shiti.id))

function figuresOf(shitis: Shiti[], latest: Map<number, Done>, isForRedo = false) {
  const done = shitis.flatMap(({ id }) => latest.get(id) ?? [])
  const rightNum = done.filter(({ right }) => right === 'Y' || (isForRedo && !right)).length
  return { stNum: done.length, rightNum, rightRate: rightRateOf(done) }
}

/**
 * The knowledge tree with what the learner has done of it. Where fewer are right than were done, a page offers to redo
 * the errors: for such a page, an answer that nobody has judged is no error.
 */
export function treeOf(world: World, learner: Learner | null, subjectPath: string, isForRedo = false) {
  const latest = latestOf(world, learner)
  const isOpen = opener(world, learner, subjectPath)
  const toNode = (section: Section): SectionTreeNode => ({
    id: section.id,
    name: section.name,
    kgStCnt: countedIn(section, latest, isOpen).length,
    ...figuresOf(shitisIn(section), latest, isForRedo),
    children: section.children.map(toNode),
  })
  const sections = areasOf(subjectPath)
  const all = sections.flatMap(shitisIn)
  const { stNum, rightRate } = figuresOf(all, latest)
  return {
    freeKgStCnt: all.filter(({ isFree }) => isFree).length,
    totalNum: all.length,
    stNum,
    rightRate,
    sectionTreeResponseList: sections.map(toNode),
  }
}

/** The answers to what an exam or class asks, also those given in another exam that asks the same, as in its tree. */
export function doneIn(world: World, learner: Learner | null, path: string) {
  const sections = new Set(sectionsOf(path))
  return doneBy(world, learner).filter(
    ({ log, shiti }) => isFiledUnder(log.subjectPath, path) || sections.has(wayTo(shiti)[0]!),
  )
}

export const dayOf = ({ time }: Done) => dayText(new Date(time))

/** The days on which the learner answered something. */
export const daysOf = (done: Done[]) => [...new Set(done.map(dayOf))]

/** So many questions, each counted once, before a chance can be told. */
const ENOUGH = 20

/** How likely the learner is to pass, day by day: what was judged, held against what the exam asks. */
export function estimateOf(world: World, learner: Learner | null, subjectPath: string): EstimateChart {
  const total = areasOf(subjectPath).flatMap(shitisIn).length
  const latest = new Map<number, Done>()
  const scores = new Map<string, number>()
  for (const done of doneIn(world, learner, subjectPath)) {
    if (!done.right) continue
    latest.set(done.shiti.id, done)
    if (latest.size < ENOUGH) continue
    const right = [...latest.values()].filter((each) => each.right === 'Y').length
    const breadth = Math.min(1, latest.size / total)
    scores.set(dayOf(done), Math.round((right / latest.size) * (70 + 30 * breadth)))
  }
  const chartList = [...scores].map(([dateDay, score]) => ({ dateDay, score }))
  const untold = latest.size ? `再做 ${ENOUGH - latest.size} 道新题，就能算出来` : ''
  return {
    lastScore: chartList.at(-1)?.score ?? 0,
    unit: '%',
    targetRightRate: 80,
    tips: chartList.length ? tipFor(treeOf(world, learner, subjectPath).sectionTreeResponseList) : untold,
    hasEstimate: chartList.length ? 'Y' : 'N',
    chartList,
  }
}

function tipFor(sections: SectionTreeNode[]) {
  const [weakest] = sections
    .flatMap(({ name, stNum, rightRate: rate }) => (stNum && rate !== '' ? { name, rate } : []))
    .sort((one, other) => one.rate - other.rate)
  return weakest && weakest.rate < 85 ? `「${weakest.name}」正确率 ${weakest.rate}%，先从这里补起` : ''
}

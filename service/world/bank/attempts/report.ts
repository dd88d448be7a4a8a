import type { CheckState } from '@/features/answering/calls'
import type { PaperLogReport, ReportGroup, ReportSection, ScorePoint } from '@/features/reports/calls'
import { timeText } from '../../time'
import type { World } from '../../world'
import { percent } from '../figures'
import { wayTo } from '../papers/bank'
import { scoreOf, typeNames } from '../papers/papers'
import { countedIn, isTaken, isWorked, secondsAt, secondsSpent, shitisOf, type PaperLog } from './attempt'
import { isAwaited, markOf } from './marking'
import { logsIn } from './ownLogs'
import type { Shiti } from './shiti'

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

/** Right, wrong and open questions of an attempt, or of a part of it. Its rate counts what is written by its marks. */
export function resultOf(world: World, log: PaperLog, shitis = shitisOf(log)) {
  const marks = shitis.map((shiti) => markOf(world, log, shiti))
  const rightShare = sum(marks.map(({ score }, at) => score / scoreOf(shitis[at]!)))
  const workedNum = shitis.filter(({ id }) => isWorked(log.answers[id])).length
  const rightNum = marks.filter(({ right }) => right === 'Y').length
  return {
    totalNum: shitis.length,
    rightNum,
    errorNum: marks.filter(({ right }) => right === 'N').length,
    workedNum,
    unWorkedNum: shitis.length - workedNum,
    rightShare,
    rightRate: percent(rightShare, shitis.length),
    myScore: sum(marks.map(({ score }) => score)),
    paperScore: sum(shitis.map(scoreOf)),
    isChecked: !marks.some(isAwaited),
  }
}

/** Where nobody has read what was written, since it waits for a teacher or there is none, a 0 would mislead. */
export const hasScore = ({ isChecked, workedNum, rightNum, errorNum }: ReturnType<typeof resultOf>) =>
  isChecked && (!workedNum || rightNum + errorNum > 0)

export function checkStateOf(result: ReturnType<typeof resultOf>): CheckState {
  if (!result.isChecked) return 'U'
  return hasScore(result) ? 'Y' : 'N'
}

export function reportOf(world: World, log: PaperLog): PaperLogReport {
  const whole = resultOf(world, log)
  const { isChecked: _, rightRate: __, rightShare: ___, ...result } = whole
  return {
    ...result,
    id: log.id,
    dataId: log.dataId,
    paperType: log.paperType,
    paperTypeName: typeNames[log.paperType] ?? '',
    checkState: checkStateOf(whole),
    uesdTime: Math.floor(secondsSpent(log, world.ms)),
    endTime: log.endedAt ? timeText(new Date(log.endedAt)).slice(0, 16) : '',
    showErrBtn: result.totalNum ? 'Y' : 'N',
    scoreChart: JSON.stringify(trendOf(world, log)),
    scantronInfo: JSON.stringify(cardOf(world, log)),
    sectionnTreeList: sectionsOf(world, log),
  }
}

/** The last seven results of the same kind of practice in the same exam, once somebody has read what was written. */
function trendOf(world: World, log: PaperLog): ScorePoint[] {
  return logsIn(world, { id: log.learnerId }, log.subjectPath)
    .filter(({ paperType, endedAt }) => paperType === log.paperType && endedAt && endedAt <= log.endedAt)
    .filter((each) => each === log || isTaken(each))
    .map((each) => ({ ...resultOf(world, each), each }))
    .filter(hasScore)
    .sort((one, other) => one.each.endedAt - other.each.endedAt)
    .slice(-7)
    .map(({ each, myScore }) => {
      const date = new Date(each.endedAt)
      return { date: `${date.getMonth() + 1}/${date.getDate()}`, score: percent(myScore, judgedScore(world, each)) }
    })
}

/** What could be earned, without the answers that no teacher reads. */
function judgedScore(world: World, log: PaperLog) {
  const isJudged = (shiti: Shiti) => !isWorked(log.answers[shiti.id]) || markOf(world, log, shiti).right
  return sum(shitisOf(log).filter(isJudged).map(scoreOf))
}

const cardOf = (world: World, log: PaperLog): ReportGroup[] =>
  log.groups.map((group) => ({
    tigan: group.tigan,
    xiaotiList: countedIn(group, log.answers).map((shiti) => ({
      stId: shiti.id,
      right: markOf(world, log, shiti).right,
      worked: isWorked(log.answers[shiti.id]) ? 'Y' : 'N',
      marked: log.marked.includes(shiti.id) ? 'Y' : 'N',
    })),
  }))

/** The knowledge points that the attempt touched, with its figures for each. */
function sectionsOf(world: World, log: PaperLog): ReportSection[] {
  const levelBelow = (shitis: Shiti[], depth: number): ReportSection[] => {
    const sections = new Set(shitis.flatMap((shiti) => wayTo(shiti)[depth] ?? []))
    return [...sections].map((section) => {
      const own = shitis.filter((shiti) => wayTo(shiti)[depth] === section)
      return {
        name: section.name,
        num: own.length,
        checkState: checkStateOf(resultOf(world, log, own)),
        rightNum: own.filter((shiti) => markOf(world, log, shiti).right === 'Y').length,
        uesdTime: secondsAt(own.map(({ id }) => log.answers[id])),
        children: levelBelow(own, depth + 1),
      }
    })
  }
  return levelBelow(shitisOf(log), 0)
}

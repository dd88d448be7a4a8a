/*
 * Builds the report of one attempt: its score, sheet, tree of sections and a line of advice. The
 * log is judged once as a whole and again for each section's own questions. Sheet and tree then
 * feed the advice, which is used where the attempt counts as read; otherwise a fixed note on
 * written answers takes its place.
 */
import type { SheetEntry } from '@/features/answering/older/calls'
import type { OlderReportSection, TestLogReport } from '@/features/reports/calls'
import { timeText } from '../../time'
import type { World } from '../../world'
import { countedIn, isWorked, secondsSpent, shitisOf, type PaperLog } from '../attempts/attempt'
import { checkStateOf, hasScore, resultOf } from '../attempts/report'
import type { Shiti } from '../attempts/shiti'
import { percent } from '../figures'
import { crowdOf, wayTo } from '../papers/bank'
import { scoreOf } from '../papers/papers'
import { asksOf, entryOf } from './asks'

/** What all learners score on these questions. */
export const averageOf = (shitis: Shiti[]) =>
  Math.round(shitis.reduce((sum, shiti) => sum + scoreOf(shiti) * crowdOf(shiti).rightRate, 0) / 10) / 10

const selfMarked = '主观题不计入得分，请对照参考答案自评。'

export function olderReportOf(world: World, log: PaperLog): TestLogReport {
  const result = resultOf(world, log)
  const { myScore, paperScore } = result
  // Takes only the questions that count and joins those about one text, so totalNum can be lower
  // than the sum of the sections' totals, which count single questions.
  const datiList = log.groups.map((group) => ({
    tigan: group.tigan,
    shitiList: asksOf(countedIn(group, log.answers).map(({ id }) => id)).map((ask) => entryOf(world, ask, () => log)),
  }))
  const entries = datiList.flatMap(({ shitiList }) => shitiList)
  const workedNum = entries.filter(({ worked }) => worked === 'Y').length
  const avgScore = averageOf(shitisOf(log))
  const sectionTree = sectionsOf(world, log, shitisOf(log))
  return {
    dbData: {
      name: log.paperName,
      myScore,
      paperScore,
      avgScore,
      totalNum: entries.length,
      workedNum,
      rightNum: entries.filter(({ isRight }) => isRight === 'Y').length,
      endTime2S: log.endedAt ? timeText(new Date(log.endedAt)).slice(0, 16) : '',
      uesdTime2M: Math.ceil(secondsSpent(log, world.ms) / 60),
      checkStateName: hasScore(result) ? '已批改' : '未批改',
    },
    avgScore,
    tipMsg: {
      Y: adviceOn(sectionTree, entries),
      U: '主观题由老师批阅后计入得分，批阅结果在“批阅记录”中。',
      N: selfMarked,
    }[checkStateOf(result)],
    datiList,
    sectionTree,
  }
}

function sectionsOf(world: World, log: PaperLog, shitis: Shiti[], depth = 0): OlderReportSection[] {
  // Questions whose way ends above this depth add nothing here, and the recursion stops when none
  // reach further. Sections are told apart by identity, so wayTo has to give the same object for
  // the same section.
  return [...new Set(shitis.flatMap((shiti) => wayTo(shiti)[depth] ?? []))].map((section) => {
    const own = shitis.filter((shiti) => wayTo(shiti)[depth] === section)
    const { isChecked, rightNum, errorNum } = resultOf(world, log, own)
    // Stays 0 while unread, which leaves the rate empty. With 3 right and 1 wrong the rate is 75.
    const judgedNum = isChecked ? rightNum + errorNum : 0
    return {
      name: section.name,
      sectionTotalNum: own.length,
      sectionWorkedTotalNum: own.filter(({ id }) => isWorked(log.answers[id])).length,
      workedRightRate: judgedNum ? percent(rightNum, judgedNum) : '',
      children: sectionsOf(world, log, own, depth + 1),
    }
  })
}

function adviceOn(sections: OlderReportSection[], entries: SheetEntry[]) {
  // Worked but with an empty isRight means a written answer that nobody has judged, so praise must
  // speak of the choices only.
  const isPartlyRead = entries.some(({ worked, isRight }) => worked === 'Y' && !isRight)
  return adviceOnRead(sections, entries, isPartlyRead ? '客观题' : '题') + (isPartlyRead ? selfMarked : '')
}

function adviceOnRead(sections: OlderReportSection[], entries: SheetEntry[], read: string) {
  // Sections without a rate drop out before the sorting. Of rates 80 and 60, the second is the one
  // named.
  const [weakest] = sections
    .flatMap(({ name, workedRightRate: rate }) => (rate === '' ? [] : { name, rate }))
    .sort((one, other) => one.rate - other.rate)
  if (!weakest) return ''
  if (weakest.rate < 100) return `「${weakest.name}」的正确率是 ${weakest.rate}%。建议先看错题解析，再把错题重做一遍。`
  // All that was answered is right, so these were left half-way.
  const half = entries.filter(({ worked, isRight }) => worked === 'Y' && isRight === 'N').length
  // This comes before the count of open questions, so an unfinished question is mentioned first
  // when there are both.
  if (half) return `答过的小题全部答对，但有 ${half} 题没有答完，算作错题。建议把整套卷做完，再看成绩。`
  const open = entries.filter(({ worked }) => worked === 'N').length
  return open
    ? `做过的${read}全部答对，还有 ${open} 题没有做。建议把整套卷做完，再看成绩。`
    : `做过的${read}全部答对。可以换一套卷，用考试模式练一练速度。`
}

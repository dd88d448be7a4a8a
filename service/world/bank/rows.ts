import { paperTypes } from '@/config/kinds'
import type { PaperRow } from '@/features/practice/calls'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { isEmpty, isGivenUp, latestAmong, shitisOf, without, type PaperLog } from './attempts/attempt'
import { logsOf } from './attempts/ownLogs'
import { hasScore, resultOf } from './attempts/report'
import { percent } from './figures'
import { banksAt } from './papers/bank'
import { kindNames, papersOf, type Paper } from './papers/papers'

/** Where a learner stands with a paper. One that was only looked at once more hides nothing of what was done. */
export function stateOf(world: World, learner: Learner | null, { id, paperType }: Paper) {
  const own = logsOf(world, learner).filter((log) => log.dataId === id && log.paperType === paperType)
  const logs = without(isEmpty, own)
  const latest = latestAmong(own)
  return { logs, workState: latest?.workState ?? '', paperLogId: latest?.id ?? '' } as const
}

/** Where several classes share a list, each has a first chapter, so the class is named too. */
function nameIn(world: World, subjectPath: string, { id, paperName, paperType }: Paper) {
  const banks = banksAt(subjectPath)
  const own = banks.length > 1 && banks.find(({ path }) => papersOf(world, path).some((paper) => paper.id === id))
  // A chapter is called by what it teaches, which may sound like its class.
  const isNamed = paperType !== paperTypes.chapter && own && paperName.includes(own.name)
  return own && !isNamed ? `${own.name} ${paperName}` : paperName
}

/** The average of what was handed in and read. */
function rateOf(world: World, ended: PaperLog[]) {
  const results = without(isGivenUp, ended).map((log) => resultOf(world, log))
  const rates = results.filter(hasScore).map(({ rightRate }) => rightRate)
  return percent(
    rates.reduce((sum, rate) => sum + rate, 0),
    rates.length * 100,
  )
}

/** Papers as a list shows them to a learner. */
export function rowOf(world: World, learner: Learner | null, subjectPath: string, paper: Paper): PaperRow {
  const { logs, workState, paperLogId } = stateOf(world, learner, paper)
  const ended = logs.filter((log) => log.workState === 'End')
  return {
    id: paper.id,
    paperType: paper.paperType,
    subjectPath,
    paperName: nameIn(world, subjectPath, paper),
    workState,
    paperLogId,
    yongtu: paper.yongtu,
    necessary: paper.necessary ? 'Y' : 'N',
    paperShitiType: kindNames[paper.kind],
    paperYear: paper.year,
    shitiNum: shitisOf(paper).length,
    reTestNum: ended.length,
    rightRate: rateOf(world, ended),
  }
}

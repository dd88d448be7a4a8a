import type { SectionTreeNode } from '@/features/practice/calls'
import type { CountedPoint, OlderPaper, SectionRow } from '@/features/practice/olderCalls'
import type { RecordPoint } from '@/features/records/calls'
import type { Learner } from '../../people/people'
import type { World } from '../../world'
import { isOpenTo } from '../access'
import { isRunningExam, latestAmong, shitisOf } from '../attempts/attempt'
import { logsIn } from '../attempts/ownLogs'
import { resultOf } from '../attempts/report'
import { isAtPoint } from '../attempts/runs'
import type { Shiti } from '../attempts/shiti'
import { percent } from '../figures'
import { kindNames, type Paper } from '../papers/papers'
import { pointsOver } from '../papers/points'
import { stateOf } from '../rows'
import { asksOf, entryOf } from './asks'
import { masteryOf } from './mastery'

/** In yuan, for a paper that doesn't come free. */
const PRICE = 9.9

/** As the pages of a paper count them: the questions about one text are one. */
const asksIn = (source: Parameters<typeof shitisOf>[0]) => asksOf(shitisOf(source).map(({ id }) => id))

export function olderPaperOf(world: World, learner: Learner | null, path: string, paper: Paper): OlderPaper {
  const { logs, workState, paperLogId } = stateOf(world, learner, paper)
  const latest = latestAmong(logs)
  const result = latest && resultOf(world, latest)
  const { rightNum = 0, errorNum = 0, rightShare = 0 } = result ?? {}
  // How far an exam has come is no secret, how well it goes is one.
  const isTold = latest && !isRunningExam(latest) && result?.isChecked
  const judgedNum = isTold ? rightNum + errorNum : 0
  return {
    id: paper.id,
    name: paper.paperName,
    paperShitiTypeName: kindNames[paper.kind],
    realPrice2Y: isOpenTo(world, learner, path, paper) ? 0 : PRICE,
    necessary: paper.necessary ? 'Y' : 'N',
    workedNum: latest ? asksIn(latest).filter((ask) => entryOf(world, ask, () => latest).worked === 'Y').length : 0,
    rightRate: judgedNum ? percent(rightShare, judgedNum) : '',
    workState,
    testLogId: paperLogId,
    again: workState !== 'End' && logs.some((log) => log.workState === 'End'),
    shitiNum: asksIn(paper).length,
    classifyChain: path,
  }
}

/** A point can go on while it has open questions, or its latest attempt was left lying. */
export function sectionRowsOf(world: World, learner: Learner | null, path: string, points: SectionTreeNode[]) {
  const attempts = logsIn(world, learner, path).filter(isAtPoint)
  const states = new Map(attempts.map(({ dataId, workState }) => [dataId, workState]))
  function toRow(point: SectionTreeNode): SectionRow {
    const { id, name, kgStCnt, stNum, rightNum, rightRate, children } = point
    return {
      id,
      name,
      classifyId: path,
      sectionTotalNum: kgStCnt,
      sectionWorkedTotalNum: stNum,
      sectionRightTotalNum: rightNum,
      workedRightRate: rightRate,
      sectionWorkSateTotalNum: (states.get(id) ?? 'End') === 'End' ? stNum : Math.min(stNum, kgStCnt - 1),
      knowledgeState: masteryOf(point),
      children: children.map(toRow),
    }
  }
  return points.map(toRow)
}

/** The knowledge points that hold any of these questions, and how many. */
export function countedPointsOver(shitis: Shiti[], classifyId: string) {
  const toPoint = ({ id, name, stCnt, children }: RecordPoint): CountedPoint => ({
    id,
    name,
    classifyId,
    sectionTotalNum: stCnt,
    children: children.map(toPoint),
  })
  return pointsOver(shitis).map(toPoint)
}

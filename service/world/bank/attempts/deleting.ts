import { contestPhases } from '@/config/kinds'
import { refuse } from '../../../protocol/answers'
import { contestOf, phaseOf } from '../../contests/contests'
import type { World } from '../../world'
import type { PaperLog } from './attempt'
import { recallMarking } from './markingNotice'
import { deletedLogs, paperLogs } from './paperLogs'

/** Without such an attempt the learner could sit the contest again, knowing its answers. */
function isCompeting(world: World, { isRanked, actId }: PaperLog) {
  const contest = isRanked && contestOf(world, actId)
  return contest ? phaseOf(world, contest) !== contestPhases.over : false
}

/** Takes a learner's attempts out of the records. The errors, check-ins and tasks that came of them stay. */
export function deleteAttempts(world: World, me: { id: number }, ids: string[]) {
  const doomed = paperLogs(world, me).filter(({ id }) => ids.includes(String(id)))
  if (doomed.some((log) => isCompeting(world, log))) throw refuse('RANKED', '模考结束前不能删除本场考试的记录')
  for (const log of doomed) {
    recallMarking(world, log)
    deletedLogs(world).add(log)
  }
  paperLogs(world).remove((log) => doomed.includes(log))
}

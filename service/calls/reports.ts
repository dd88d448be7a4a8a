/*
 * Answers the calls for a learner's test report, contest report and rank. All three search the
 * learner's own finished attempts through finishedBy, so an attempt that is still open or belongs
 * to someone else isn't found. The figures themselves come from the report and ranking modules.
 */
import { api } from '@/config/api'
import { handlers, refuse } from '../protocol/answers'
import { num } from '../protocol/params'
import { logsOf } from '../world/bank/paperLogs'
import { contestReportOf, placeOf } from '../world/bank/ranking'
import { reportOf } from '../world/bank/report'
import type { Learner } from '../world/people'
import type { World } from '../world/world'

/** There is nothing to report of an attempt before it is handed in. */
const finishedBy = (world: World, me: Learner) => logsOf(world, me).filter(({ workState }) => workState === 'End')

export default handlers({
  [api.NewExam.PAPERLOGREPORT]: ({ world, me, params }) => {
    const log = finishedBy(world, me).find(({ id }) => id === num(params.id))
    return log ? reportOf(world, log) : refuse('NO_PAPER_LOG', '没有找到这次测试的报告')
  },

  [api.NewMock.ACTREPORT]: ({ world, me, params }) => {
    // Both ids must fit the same attempt; an attempt paired with another contest is refused.
    const log = finishedBy(world, me).find(
      ({ id, actId }) => id === num(params.paperLogId) && actId === num(params.actId),
    )
    return log ? contestReportOf(world, log) : refuse('NO_PAPER_LOG', '没有找到这场考试的成绩')
  },

  // The first attempt counts; who practises the paper afterwards doesn't move up.
  [api.NewMock.MYRANK]: ({ world, me, params }) => {
    // find stops at the first match, so the order in which logsOf lists attempts decides which one
    // is ranked. Having none is no error here: the answer is null, not a refusal.
    const log = finishedBy(world, me).find(
      ({ actId, dataId }) => actId === num(params.actId) && dataId === num(params.paperId),
    )
    return log ? { level: placeOf(world, log) } : null
  },
})

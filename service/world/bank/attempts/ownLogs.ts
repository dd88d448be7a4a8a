import type { Learner } from '../../people/people'
import type { World } from '../../world'
import { isFiledUnder } from '../papers/bank'
import { end, isWorked, secondsLeft, type PaperLog } from './attempt'
import { announceMarking } from './markingNotice'
import { deletedLogs, paperLogs } from './paperLogs'

/** However an attempt ends, its written answers go to the teacher. */
export function finish(world: World, log: PaperLog, by: 'learner' | 'time' | 'restart', at: number) {
  end(log, by, at)
  announceMarking(world, log)
}

/**
 * A learner's attempts, oldest first. Reading a paper to learn it is none, and an exam whose time ran out while nobody
 * looked has ended.
 */
export function logsOf(world: World, learner: Pick<Learner, 'id'> | null): PaperLog[] {
  const own = paperLogs(world, learner).filter(({ testModel }) => testModel !== 'Learn')
  for (const log of own) {
    const isOver = log.workState === 'Testing' && log.testModel === 'Exam' && secondsLeft(log, world.ms) <= 0
    if (isOver) finish(world, log, 'time', log.seenAt + (log.duration * 60 - log.seconds) * 1000)
  }
  return own
}

/** What a learner has done, in the records or not. */
export const allLogsOf = (world: World, learner: Pick<Learner, 'id'> | null) => [
  ...deletedLogs(world, learner),
  ...logsOf(world, learner),
]

/** Those of one exam or class. */
export const logsIn = (world: World, learner: Pick<Learner, 'id'> | null, path: string) =>
  logsOf(world, learner).filter(({ subjectPath }) => isFiledUnder(subjectPath, path))

/** Makes room for a new attempt. One without answers never happened. */
export function giveUp(world: World, log: PaperLog) {
  if (Object.values(log.answers).some(isWorked)) finish(world, log, 'restart', world.ms)
  else paperLogs(world).remove((each) => each === log)
}

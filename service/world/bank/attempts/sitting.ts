import { randomUUID } from 'node:crypto'
import type { TestModel } from '@/features/answering/calls'
import { refuse, type Context } from '../../../protocol/answers'
import { num } from '../../../protocol/params'
import { begin, keepAnswer, see, type PaperLog } from './attempt'
import { announceMarking } from './markingNotice'
import { finish, giveUp, logsOf } from './ownLogs'
import { paperLogs } from './paperLogs'
import { grants, mayStart, ownPathed, runOf, type Asked } from './runs'

// From the right to a paper to its hand-in: the steps that the calls of both generations share.

export type Asking = Pick<Context, 'world' | 'me'>
type Item = Pick<Asked, 'subjectPath' | 'paperType' | 'dataId'>

export const handedIn = () => refuse('EXAM_END', '已经交卷，不能再作答')

/** An attempt of the learner who asks. */
export function logOf({ world, me }: Asking, id: unknown) {
  const log = paperLogs(world, me).byId(id)
  if (!log) throw refuse('NO_PAPER_LOG', '没有找到这次测试')
  return log
}

/** The same once it is handed in, which it also is when its time has run out. */
export function finishedLogOf({ world, me }: Asking, id: unknown) {
  const log = logsOf(world, me).find((each) => each.id === num(id) && each.workState === 'End')
  if (!log) throw refuse('NO_PAPER_LOG', '没有找到这次测试')
  return log
}

/** Each exam has a practice over all that the learner keeps there, with the id 0. */
const isSame = (one: Item, other: Item) =>
  one.paperType === other.paperType &&
  one.dataId === other.dataId &&
  (one.dataId > 0 || one.subjectPath === other.subjectPath)

/** The learner's latest attempt there, while it is open. An older one goes on from the records alone. */
export function unfinishedAt({ world, me }: Asking, item: Item) {
  const latest = logsOf(world, me).findLast((log) => isSame(log, item))
  return latest?.workState === 'End' ? undefined : latest
}

const grantFor = ({ world, me }: Asking, item: Asked) =>
  grants(world, me).find((grant) => grant.subjectPath === item.subjectPath && isSame(grant, item))

/** The key that opens an item; empty without the right. */
export function keyFor({ world, me }: Asking, asked: Asked) {
  const item = ownPathed(world, asked)
  if (!mayStart(world, me, item)) return ''
  return (grantFor({ world, me }, item) ?? grants(world).add({ ...item, learnerId: me.id, key: randomUUID() })).key
}

export function startAttempt(call: Asking, asked: Asked, testModel: TestModel, key?: string, num?: number) {
  const { world, me } = call
  const item = ownPathed(world, asked)
  if (!key || grantFor(call, item)?.key !== key) throw refuse('NO_AUTH', '您没有权限')

  const { paperName, groups, duration } = runOf(world, me, item, num)
  const { subjectPath, paperType, dataId } = item
  const attempt = { subjectPath, paperType, dataId, learnerId: me.id, testModel, paperName, groups, duration }
  return paperLogs(world).add(begin(attempt, world.ms))
}

/** Pauses an attempt, or lets it go on. */
export function setWorkState(call: Asking, id: unknown, workState: 'Testing' | 'Suspend') {
  const log = logOf(call, id)
  if (log.workState === 'End') throw handedIn()
  see(log, call.world.ms)
  log.workState = workState
}

export function setMark(log: PaperLog, stId: number, isMarked: boolean) {
  log.marked = log.marked.filter((id) => id !== stId)
  if (isMarked) log.marked.push(stId)
}

/** Stores an answer and tells whether it is there. A written one that comes after the time ran out finds its teacher, too. */
export function takeAnswer({ world }: Asking, log: PaperLog, sent: Parameters<typeof keepAnswer>[1]) {
  const isKept = keepAnswer(log, sent, world.ms)
  if (isKept && log.workState === 'End') announceMarking(world, log)
  return isKept
}

/**
 * A hand-in that arrives again finds the paper handed in, and that is what it wanted; it may have brought late answers
 * along. An attempt that counts for a ranking can't be given up for another.
 */
export function handIn({ world }: Asking, log: PaperLog, auto: string) {
  if (log.workState === 'End') announceMarking(world, log)
  else if (auto === 'U' && !log.isRanked) giveUp(world, log)
  else finish(world, log, auto === 'Y' ? 'time' : 'learner', world.ms)
}

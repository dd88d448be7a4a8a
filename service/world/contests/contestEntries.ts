import { begin } from '../bank/attempts/attempt'
import { CONTEST } from '../bank/papers/papers'
import { paperLogs } from '../bank/attempts/paperLogs'
import { attemptsAt, statusWithoutAttempt } from './contestPapers'
import { contestOf, phaseOf, signUp, type Contest } from './contests'
import type { Learner } from '../people/people'
import { records, type World } from '../world'

// The older pages enter a contest first, and then start its paper like any other.

/** So long after its start a contest lets learners in. */
const DOOR_OPEN = 30 * 60_000

const entries = records<{ id: number; learnerId: number; actId: number; paperId: number }>('contestEntries')

/** What a learner can do with a contest, as a code and in words. */
export function entranceOf(world: World, learner: Learner | null, contest: Contest) {
  const { open, handedIn } = attemptsAt(world, learner, contest, contest.papers[0]!)
  const state = (ucState: string, ucStateName: string) => ({
    ucState,
    ucStateName,
    paperLogId: (open ?? handedIn)?.id ?? 0,
  })
  if (open) return state('Z', '继续考试')
  if (handedIn) return state('S', '查看报告')
  const phase = phaseOf(world, contest)
  if (phase === 0) return state('W', '未开始')
  if (phase === 1) return world.ms - contest.start < DOOR_OPEN ? state('K', '进入考场') : state('G', '停止入场')
  return statusWithoutAttempt(world, learner, contest) === 'end' ? state('J', '已结束') : state('K', '考后练习')
}

export function enter(world: World, me: Learner, contest: Contest) {
  if (phaseOf(world, contest) === 1) signUp(world, me, contest)
  entries(world).remove(({ learnerId }) => learnerId === me.id)
  entries(world).add({ learnerId: me.id, actId: contest.actId, paperId: contest.papers[0]!.id })
}

/** Begins the contest that the learner has just entered with this paper, if there is one. */
export function sitEntered(world: World, me: Learner, paperId: number, subjectPath: string) {
  const entry = entries(world, me).find((each) => each.paperId === paperId)
  const contest = entry && contestOf(world, entry.actId)
  if (!contest) return undefined
  entries(world).remove((each) => each === entry)
  const { paperName, groups, duration } = contest.papers[0]!
  const item = { learnerId: me.id, subjectPath, paperType: CONTEST, dataId: paperId, paperName, groups, duration }
  const place = { actId: contest.actId, isRanked: phaseOf(world, contest) === 1 }
  return paperLogs(world).add(begin({ ...item, ...place, testModel: 'Exam' }, world.ms))
}

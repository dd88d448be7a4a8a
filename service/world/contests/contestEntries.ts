import { contestPhases, paperTypes } from '@/config/kinds'
import { refuse } from '../../protocol/answers'
import { begin, isWorked } from '../bank/attempts/attempt'
import { giveUp, logsOf } from '../bank/attempts/ownLogs'
import { paperLogs } from '../bank/attempts/paperLogs'
import { pathOfPaper, type Paper } from '../bank/papers/papers'
import type { Learner } from '../people/people'
import { records, type World } from '../world'
import { attemptsAt, statusWithoutAttempt } from './contestPapers'
import { contestOf, phaseOf, type Contest } from './contests'
import { signUp, takesPart } from './signUps'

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
  if (phase === contestPhases.ahead) return state('W', takesPart(world, learner, contest) ? '已报名' : '未开始')
  if (phase === contestPhases.running)
    return world.ms - contest.start < DOOR_OPEN ? state('K', '进入考场') : state('G', '停止入场')
  const status = statusWithoutAttempt(world, learner, contest)
  return status === 'end' ? state('J', '已结束') : state('K', status === 'resit' ? '补考' : '考后练习')
}

export function enter(world: World, me: Learner, contest: Contest) {
  if (phaseOf(world, contest) === contestPhases.running) signUp(world, me, contest)
  entries(world).remove(({ learnerId }) => learnerId === me.id)
  entries(world).add({ learnerId: me.id, actId: contest.actId, paperId: contest.papers[0]!.id })
}

/** The contest to which the learner was just let in with this paper, or where it was last sat. */
function contestWith(world: World, me: Learner, paperId: number) {
  const entry = entries(world, me).find((each) => each.paperId === paperId)
  const sat = logsOf(world, me).findLast(
    ({ paperType, dataId }) => paperType === paperTypes.contest && dataId === paperId,
  )
  return contestOf(world, (entry ?? sat)?.actId)
}

export const isLetIn = (world: World, me: Learner, paperId: number) => Boolean(contestWith(world, me, paperId))

/** Begins a paper of a contest. What is done outside its hours, or without a place in it, is practice. */
export function sit(world: World, me: Learner, contest: Contest, paper: Paper) {
  const { id: dataId, paperName, groups, duration } = paper
  const subjectPath = pathOfPaper(world, dataId) ?? contest.examPath
  const item = { learnerId: me.id, subjectPath, paperType: paperTypes.contest, dataId, paperName, groups, duration }
  const lkPaperId = contest.papers[contest.papers.indexOf(paper) + 1]?.id
  const isRanked = statusWithoutAttempt(world, me, contest) === 'exam'
  if (isRanked) signUp(world, me, contest) // a student may not have booked it, nor its lecture
  const place = { actId: contest.actId, lkPaperId, isRanked }
  return paperLogs(world).add(begin({ ...item, ...place, testModel: 'Exam' }, world.ms))
}

/** Begins the contest that the learner has entered, or practises one again that is over. */
export function sitEntered(world: World, me: Learner, paperId: number) {
  const contest = contestWith(world, me, paperId)
  const paper = contest?.papers.find(({ id }) => id === paperId)
  if (!paper) throw refuse('ACT_END', '考试已结束')
  const { open, handedIn } = attemptsAt(world, me, contest!, paper)
  if (open?.isRanked) {
    if (Object.values(open.answers).some(isWorked)) throw refuse('RANKED', '正式考试不能重新开始，请继续答题')
    return open // the answer to its start was lost
  }
  if (handedIn && phaseOf(world, contest!) !== contestPhases.over) throw refuse('EXAM_END', '您已经交卷')
  if (open) giveUp(world, open)
  entries(world).remove(({ learnerId }) => learnerId === me.id)
  return sit(world, me, contest!, paper)
}

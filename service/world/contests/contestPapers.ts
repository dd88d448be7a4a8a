import { contestPhases } from '@/config/kinds'
import type { MockPaper, PaperStatus } from '@/features/contests/calls'
import type { PaperLog } from '../bank/attempts/attempt'
import { logsOf } from '../bank/attempts/ownLogs'
import { resultOf } from '../bank/attempts/report'
import type { Paper } from '../bank/papers/papers'
import type { Learner } from '../people/people'
import { DAY } from '../time'
import type { World } from '../world'
import { dateText, hoursOf, phaseOf, type Contest } from './contests'
import { takesPart } from './signUps'

const words: Record<PaperStatus, string> = {
  book: '立即报名',
  wait: '待开考',
  exam: '开始考试',
  correct: '批改中',
  viewResult: '查看结果',
  study: '考后练习',
  resit: '补考',
  end: '已结束',
  continue: '继续考试',
}

/** A learner's attempts at a paper of a contest: the one under way, and the first that was handed in, which counts. */
export function attemptsAt(world: World, learner: Learner | null, { actId }: Contest, paper: Pick<Paper, 'id'>) {
  const own = logsOf(world, learner).filter((log) => log.actId === actId && log.dataId === paper.id)
  return {
    open: own.find(({ workState }) => workState !== 'End'),
    handedIn: own.find(({ workState, endedBy }) => workState === 'End' && endedBy !== 'restart'),
  }
}

/** Who missed a contest has a week to make up for it; then it is there to practise, for six weeks in all. */
export function statusWithoutAttempt(world: World, learner: Learner | null, contest: Contest): PaperStatus {
  const phase = phaseOf(world, contest)
  const isIn = takesPart(world, learner, contest)
  if (phase === contestPhases.ahead) return isIn ? 'wait' : 'book'
  if (phase === contestPhases.running) return isIn ? 'exam' : 'book'
  const days = (world.ms - contest.end) / DAY
  if (isIn && days < 7) return 'resit'
  return days < 42 ? 'study' : 'end'
}

function outcomeOf(world: World, log: PaperLog) {
  const { isChecked, myScore } = resultOf(world, log)
  const status = isChecked ? 'viewResult' : 'correct'
  return { status, score: isChecked ? String(myScore) : '', paperLogId: log.id } as const
}

type Standing = Pick<MockPaper, 'status' | 'score' | 'paperLogId'>

const isHandedIn = ({ status }: Standing) => status === 'viewResult' || status === 'correct'

function firstPaper(world: World, learner: Learner | null, contest: Contest): Standing {
  const { open, handedIn } = attemptsAt(world, learner, contest, contest.papers[0]!)
  if (open?.isRanked) return { status: 'exam', score: '', paperLogId: open.id }
  return handedIn ? outcomeOf(world, handedIn) : { status: statusWithoutAttempt(world, learner, contest), score: '' }
}

/** The app begins a second paper in these states only. */
const jointStates: Partial<Record<PaperStatus, PaperStatus>> = { exam: 'continue', study: 'resit' }

function jointPaper(world: World, learner: Learner | null, contest: Contest, paper: Paper, first: Standing) {
  const { open, handedIn } = attemptsAt(world, learner, contest, paper)
  const next = isHandedIn(first) ? statusWithoutAttempt(world, learner, contest) : 'wait'
  const { status, score, paperLogId }: Standing = open
    ? { status: 'continue', score: '', paperLogId: open.id }
    : handedIn
      ? outcomeOf(world, handedIn)
      : { status: next, score: '' }
  return {
    jointPaperId: paper.id,
    jointTitle: paper.paperName,
    jointScore: score,
    jointStatus: jointStates[status] ?? status,
    jointCnStatus: `卷二${words[status]}`,
    jointPaperLogId: paperLogId,
  }
}

/** So many seconds ahead of a contest its count-down begins; until then its date is shown. */
const LAST_HOURS = 2 * 3600

function waitingFor({ start }: Contest, now: number) {
  const seconds = Math.ceil((start - now) / 1000)
  return seconds <= LAST_HOURS ? { countdown: seconds } : { cnStatus: `${dateText(start)}开考` }
}

/** The papers of a contest as they stand for a learner. */
export function mockPaperOf(world: World, learner: Learner | null, contest: Contest): MockPaper {
  const [paper, joint] = contest.papers
  const first = firstPaper(world, learner, contest)
  return {
    ...first,
    paperId: paper!.id,
    title: paper!.paperName,
    time: hoursOf(contest),
    cnStatus: words[first.status === 'exam' && first.paperLogId ? 'continue' : first.status],
    ...(first.status === 'wait' && waitingFor(contest, world.ms)),
    isContinue: isHandedIn(first) && phaseOf(world, contest) === contestPhases.over ? 'Y' : 'N',
    ...(joint && jointPaper(world, learner, contest, joint, first)),
  }
}

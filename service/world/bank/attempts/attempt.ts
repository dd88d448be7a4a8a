import type { AnswerSubmission, TestModel, WorkState } from '@/features/answering/calls'
import type { Turn } from '../../staff'
import { shitiOf } from '../papers/bank'
import type { PaperGroup } from '../papers/papers'
import type { Shiti } from './shiti'

export interface Answer {
  answer: string
  imgUrl: string
  introduction: string
  /** Pictures of the summary, which only the older page offers. */
  introductionImg?: string
  /** Seconds by the moment when the question was opened. So an answer that arrives twice counts once. */
  visits: Record<string, number>
  /** When it arrived, in milliseconds like all moments here. */
  time: number
  /** When the teacher reads a written one, unless that is right after the hand-in. */
  turn?: Turn
  /** Its place among the learner's answers, when the phone has numbered it. */
  sequence?: number
}

/** One attempt at a paper or a practice run, as it is stored. */
export interface PaperLog extends Attempt {
  id: number
}

export interface Attempt {
  learnerId: number
  subjectPath: string
  paperType: number
  dataId: number
  paperName: string
  testModel: TestModel
  /** The questions, as they stood when it began. */
  groups: PaperGroup[]
  /** Minutes that an exam takes. */
  duration: number
  workState: WorkState
  currStId: number
  answers: Record<number, Answer>
  marked: number[]
  /** Seconds spent until `seenAt`. */
  seconds: number
  startedAt: number
  /** When the learner was last heard of. */
  seenAt: number
  endedAt: number
  endedBy: '' | 'learner' | 'time' | 'restart'
  /** The contest that it belongs to, and the paper that follows there. */
  actId?: number
  lkPaperId?: number
  /** It counts for the ranking there. */
  isRanked?: boolean
}

/** Seconds that a learner may be silent and still counts as practising; a page reports every minute. */
const LONGEST_SILENCE = 300

type Item = Pick<
  Attempt,
  | 'learnerId'
  | 'subjectPath'
  | 'paperType'
  | 'dataId'
  | 'paperName'
  | 'testModel'
  | 'groups'
  | 'duration'
  | 'actId'
  | 'lkPaperId'
  | 'isRanked'
>

export const begin = (item: Item, now: number): Attempt => ({
  ...item,
  workState: 'Testing',
  currStId: 0,
  answers: {},
  marked: [],
  seconds: 0,
  startedAt: now,
  seenAt: now,
  endedAt: 0,
  endedBy: '',
})

/** An exam gives nothing away until it is handed in, and counts nowhere before. */
export const isRunningExam = ({ testModel, workState }: Attempt) => testModel === 'Exam' && workState !== 'End'

/** How long the phone had questions open, each time that it was. Those on one text share a visit. */
export function secondsAt(answers: (Answer | undefined)[]) {
  const longest: Record<string, number> = {}
  for (const [start, seconds] of answers.flatMap((answer) => Object.entries(answer?.visits ?? {})))
    longest[start] = Math.max(longest[start] ?? 0, seconds)
  return Object.values(longest).reduce((total, seconds) => total + seconds, 0)
}

/**
 * The clock of an exam runs on while the learner is away, that of an exercise doesn't. Whoever practised without a
 * network was silent for long, and yet spent what the answers took.
 */
export function secondsSpent(log: Attempt, now: number): number {
  if (log.workState !== 'Testing') return log.seconds
  const silence = Math.max(0, (now - log.seenAt) / 1000)
  if (log.testModel === 'Exam') return Math.min(log.seconds + silence, log.duration * 60)
  return Math.max(log.seconds + Math.min(silence, LONGEST_SILENCE), secondsAt(Object.values(log.answers)))
}

export const secondsLeft = (log: Attempt, now: number) => log.duration * 60 - secondsSpent(log, now)

/** The learner was heard of. For an exam that is no later than the end of its time, also when a phone slept over it. */
export function see(log: Attempt, now: number) {
  const seconds = secondsSpent(log, now)
  const isOver = log.workState === 'Testing' && log.testModel === 'Exam' && seconds === log.duration * 60
  log.seenAt = isOver ? log.seenAt + (seconds - log.seconds) * 1000 : now
  log.seconds = seconds
}

export const isWorked = (answer?: Answer) =>
  Boolean(answer?.answer || answer?.imgUrl || answer?.introduction || answer?.introductionImg)

const isUntouched = ({ answers }: Attempt) => !Object.values(answers).some(isWorked)

/** Handed in, or run out, without an answer. */
export const isEmpty = (log: Attempt) => log.workState === 'End' && isUntouched(log)

/** Begun anew half-way, which says little of how the learner fares. */
export const isGivenUp = ({ endedBy }: Attempt) => endedBy === 'restart'

/** Handed in with something in it, so that whoever set it as a task finds it done. */
export const isTaken = (log: Attempt) => log.workState === 'End' && !isGivenUp(log) && !isEmpty(log)

/** Leaves attempts out where there are others that say more. */
export const without = <Log extends Attempt>(saysLittle: (log: Log) => boolean, logs: Log[]) =>
  logs.every(saysLittle) ? logs : logs.filter((log) => !saysLittle(log))

/** The attempt that shows where the learner stands. One that was only looked at again hides no report. */
export const latestAmong = <Log extends Attempt>(logs: Log[]) => without(isUntouched, without(isGivenUp, logs)).at(-1)

type Answers = Attempt['answers']

/** The questions of a group that count. Of an optional one these are the chosen ones, or the next in line. */
export function countedIn({ stIds, selectCount }: PaperGroup, answers: Answers = {}): Shiti[] {
  const worked = stIds.filter((id) => isWorked(answers[id]))
  const first = [...worked, ...stIds.filter((id) => !worked.includes(id))].slice(0, selectCount || undefined)
  return stIds.filter((id) => first.includes(id)).flatMap((id) => shitiOf(id) ?? [])
}

/** The questions that count, of an attempt or of a paper not yet begun. */
export const shitisOf = ({ groups, answers }: { groups: PaperGroup[]; answers?: Answers }) =>
  groups.flatMap((group) => countedIn(group, answers))

type Sent = Omit<AnswerSubmission, 'paperLogId' | 'errTip'> & Pick<Answer, 'introductionImg'>

/**
 * Stores an answer and tells whether it is there. The same one may arrive several times, an old one after a newer, and
 * one that was given in time after the time ran out.
 */
export function keepAnswer(log: Attempt, sent: Sent, now: number): boolean {
  const stId = Number(sent.stId)
  if (!log.groups.some(({ stIds }) => stIds.includes(stId))) return false
  const known = log.answers[stId]
  const { answer, imgUrl = '', introduction = '', introductionImg } = sent
  if (log.workState === 'End' && log.endedBy !== 'time') {
    const isSameSummary = known?.introduction === introduction && known.introductionImg === introductionImg
    return isSameSummary && known.answer === answer && known.imgUrl === imgUrl
  }

  const sequence = Number(sent.sequence) || undefined
  if (sequence && sequence < (known?.sequence ?? 0)) return true

  const visits = { ...known?.visits }
  if (sent.workStartTime) visits[sent.workStartTime] = Number(sent.uesdTime ?? 0)
  log.answers[stId] = { answer, imgUrl, introduction, introductionImg, visits, time: now, sequence }
  log.currStId = stId
  see(log, now)
  return true
}

/** Where a phone begins to number its answers: above all so far, by a clock that all phones share. */
export const nextSequence = ({ answers }: Attempt, now: number) =>
  Math.max(now, ...Object.values(answers).map(({ sequence = 0 }) => sequence))

export function end(log: Attempt, by: 'learner' | 'time' | 'restart', now: number) {
  see(log, now)
  log.workState = 'End'
  log.endedAt = log.seenAt
  log.endedBy = by
}

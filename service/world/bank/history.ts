/*
 * Plays back scripted evenings of two learners as attempts, so that their records hold a past.
 * Each evening finds its paper, begins an attempt, answers question after question on a clock of
 * its own, and is then ended or suspended. The calls used are those of the attempt module, and
 * only the waiting times for teachers are set afterwards. One more attempt is derived from the
 * mistakes of a mock paper, and all are returned by their start.
 */
import { paperTypes } from '@/config/kinds'
import { actIdOf } from '../contests/contestIds'
import { bankingExam, mainExam } from '../exams/examRecords'
import { cast } from '../people/people'
import { random } from '../random'
import { timeText } from '../time'
import type { World } from '../world'
import { begin, end, keepAnswer, shitisOf, type Attempt, type PaperLog } from './attempts/attempt'
import { isWritten, type Shiti } from './attempts/shiti'
import { writtenBy } from './ownWords'
import { grouped, isOfDay, papersOf } from './papers/papers'

/**
 * One line of the script. The paper has to exist for the learner's exam, and a daily paper for
 * that very day, or the evening can't be played.
 */
interface Evening {
  daysAgo: number
  time: string
  /** The beginning of the paper's name; today's papers are found by their type. */
  paper: string | number
  /** The share of right answers. */
  skill: number
  isExam?: boolean
  /** Stopped after so many questions, to be continued. */
  stopsAfter?: number
  /** It was that evening's small contest, and counts for its ranking. */
  isContest?: boolean
  /** Its written answers lie in a long queue: hours until the teacher takes up each of them. */
  waits?: number[]
}

/** Some weeks in the life of the enrolled learner, who gets better. */
const evenings: Evening[] = [
  { daysAgo: 13, time: '20:10', paper: '第一章', skill: 0.5 },
  { daysAgo: 13, time: '21:05', paper: paperTypes.daily, skill: 0.5 },
  { daysAgo: 12, time: '12:32', paper: paperTypes.daily, skill: 0.6 },
  { daysAgo: 11, time: '20:40', paper: '第五章', skill: 0.55 },
  { daysAgo: 10, time: '07:48', paper: paperTypes.daily, skill: 0.6 },
  { daysAgo: 8, time: '20:15', paper: '全真模拟卷（一）', skill: 0.6, isExam: true, isContest: true },
  { daysAgo: 7, time: '12:40', paper: paperTypes.daily, skill: 0.7 },
  { daysAgo: 6, time: '21:20', paper: '第一章', skill: 0.75 },
  { daysAgo: 5, time: '07:51', paper: paperTypes.daily, skill: 0.7 },
  { daysAgo: 5, time: '20:30', paper: '案例分析', skill: 0.7, isExam: true },
  { daysAgo: 4, time: '12:35', paper: paperTypes.daily, skill: 0.8 },
  { daysAgo: 3, time: '19:55', paper: '综合知识', skill: 0.75, isExam: true },
  { daysAgo: 2, time: '07:46', paper: paperTypes.daily, skill: 0.8 },
  { daysAgo: 2, time: '21:00', paper: '第一章', skill: 0.85 },
  { daysAgo: 1, time: '12:30', paper: paperTypes.daily, skill: 0.9 },
  { daysAgo: 1, time: '21:10', paper: '第二章', skill: 0.8, stopsAfter: 12 },
  { daysAgo: 36, time: '20:20', paper: '启动与整合 课后小练', skill: 0.4 },
  { daysAgo: 34, time: '20:45', paper: '范围与需求 课后小练', skill: 0.45 },
  { daysAgo: 32, time: '21:00', paper: '第一章', skill: 0.45 },
  { daysAgo: 1, time: '18:30', paper: '论文', skill: 0.9, isExam: true, waits: [48] },
  { daysAgo: 1, time: '19:10', paper: '案例分析', skill: 0.7, isExam: true, waits: [0, 2, 48] },
]

/** The learner who works at a bank has had a week with the first class of that exam. */
const bankersEvenings: Evening[] = [
  { daysAgo: 7, time: '20:30', paper: '第一章', skill: 0.5 },
  { daysAgo: 5, time: '21:00', paper: '第二章', skill: 0.6 },
  { daysAgo: 4, time: '20:10', paper: '第二章', skill: 0.8, isExam: true },
  { daysAgo: 3, time: '20:45', paper: '论述题', skill: 0.9, isExam: true },
  { daysAgo: 1, time: '21:15', paper: '模拟卷（一）', skill: 0.7, stopsAfter: 3 },
]

const enrolled = { learnerId: cast.enrolled.id, subjectPath: mainExam.path }
const banker = { learnerId: cast.banker.id, subjectPath: bankingExam.banks[0]!.path }

/**
 * Ids follow the place in the list, not the date: the first evening gets 50,001, and the redo gets
 * the number after the last. An evening put in the middle shifts the ids of those behind it. The
 * sorting comes last for that reason.
 */
export const historyOf = (world: World): PaperLog[] => {
  const logs = evenings.map((evening, at) => ({ id: 50_001 + at, ...spend(world, enrolled, evening) }))
  // Taken from the list before it is sorted, so it is the first mock paper in script order. At
  // least one must be there, as redoOf takes it apart.
  const mock = logs.find(({ paperType }) => paperType === paperTypes.mock)!
  const bankers = bankersEvenings.map((evening, at) => ({ id: 49_001 + at, ...spend(world, banker, evening) }))
  return [...logs, ...bankers, { id: 50_001 + logs.length, ...redoOf(mock) }].sort(
    (one, other) => one.startedAt - other.startedAt,
  )
}

/** The wrong answers of an attempt, taken up again and left lying. */
function redoOf({ id: dataId, learnerId, subjectPath, paperName, ...log }: PaperLog): Attempt {
  // A question that was skipped has no answer, which differs from the right one, so it counts as
  // wrong. Written questions have no options and are left out.
  const wrong = shitisOf(log).filter(({ id, options, answer }) => options.length && log.answers[id]?.answer !== answer)
  const run = { paperType: paperTypes.attemptErrors, groups: grouped(wrong), duration: wrong.length * 2 }
  // Begins ten minutes after the mock paper ended. Its dataId is the id of that attempt, not of a
  // paper. Nothing is answered and end isn't called.
  return begin({ ...run, paperName, dataId, learnerId, subjectPath, testModel: 'Exercise' }, log.endedAt + 600_000)
}

const HOUR = 3_600_000

/**
 * Sets when a teacher's turn begins and ends. It needs endedAt, so it may only run on an attempt
 * that has ended.
 */
function queue(attempt: Attempt, waits: number[]) {
  // Only written questions that were answered are listed, so waits goes by their order: if the
  // first was skipped, the second takes the first wait.
  const written = shitisOf(attempt).flatMap(({ id, options }) => (options.length ? [] : (attempt.answers[id] ?? [])))
  for (const [at, answer] of written.entries()) {
    const begins = attempt.endedAt + (waits[at] ?? 0) * HOUR
    // With waits of 0, 2 and 48, the first turn runs from the end of the attempt for 1 hour, the
    // second from hour 2 to hour 50, the third from hour 48 to hour 96. A missing wait counts as
    // 0.
    answer.turn = { begins, ends: begins + (waits[at] ? 48 : 1) * HOUR }
  }
}

function spend(world: World, who: Pick<Attempt, 'learnerId' | 'subjectPath'>, evening: Evening): Attempt {
  const { daysAgo, time, paper: wanted, skill, isExam, stopsAfter, isContest, waits } = evening
  // The T makes it an ISO date and time without a zone, which is read as local time.
  const start = new Date(world.day(-daysAgo, time).replace(' ', 'T')).getTime()
  // A number looks for the paper of that type and day, a string for the first paper whose name
  // contains it. The order of papersOf thus decides between similar names.
  const found = papersOf(world, who.subjectPath).find((paper) =>
    typeof wanted === 'number'
      ? paper.paperType === wanted && isOfDay(paper, world.date(-daysAgo))
      : paper.paperName.includes(wanted),
  )!
  const { id, paperType, paperName, groups, duration } = found
  const testModel = isExam ? 'Exam' : 'Exercise'
  const item = { ...who, dataId: id, paperType, paperName, groups, duration }
  // Without a contest this spreads to nothing, and the attempt has neither actId nor rank.
  const place = isContest && { actId: actIdOf('sprint', world.day(-daysAgo)), isRanked: true }
  const attempt = begin({ ...item, ...place, testModel }, start)

  // Keyed by paper and day, not by place in the list, so moving a line of the script leaves its
  // key as it was.
  const { chance, int, pick } = random(`${paperName} ${daysAgo}`)
  let now = start
  // Without stopsAfter the slice takes all questions.
  for (const shiti of shitisOf(attempt).slice(0, stopsAfter)) {
    const uesdTime = isWritten(shiti) ? int(300, 700) : int(20, 80)
    const workStartTime = timeText(new Date(now))
    // The clock moves before a question may be skipped, so a skipped one costs time too, and each
    // answer is kept at the moment it was finished.
    now += uesdTime * 1000
    if (chance(0.06)) attempt.marked.push(shiti.id)
    if (chance(0.05)) continue
    const isAble = chance(skill)
    // A slip picks a single letter other than the whole answer. Where the answer is 'A,C', any one
    // letter differs from it and is wrong. A written question leaves the difference to writtenBy,
    // which may also give nothing.
    const given = shiti.options.length
      ? { answer: isAble ? shiti.answer : slip(shiti, pick) }
      : writtenBy(shiti, isAble)
    if (given) keepAnswer(attempt, { stId: shiti.id, ...given, uesdTime, workStartTime }, now)
  }
  // An evening that stops early is suspended and doesn't go through end.
  if (stopsAfter) attempt.workState = 'Suspend'
  else end(attempt, 'learner', now)
  if (waits) queue(attempt, waits)
  return attempt
}

/** A wrong answer that somebody could well give. */
const slip = ({ options, answer }: Shiti, pick: <Item>(list: readonly Item[]) => Item) =>
  pick(options.filter(({ key }) => key !== answer)).key

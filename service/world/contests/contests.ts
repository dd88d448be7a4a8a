import { contestPhases, paperTypes } from '@/config/kinds'
import type { ContestKind } from '@/features/contests/calls'
import { datedName, DAYS, isOfDay, papersOf, type Paper } from '../bank/papers/papers'
import { teacherIdFor } from '../courses/teachers'
import { datesOf, fixedDate, inTurn } from '../cycles'
import { examRecords, mainExam, recordAt, type ExamRecord } from '../exams/examRecords'
import { DAY, dayName, dayText, daysBetween, msOf, timeText } from '../time'
import { beginningOf, published, type World } from '../world'
import { actIdOf, OF_EXAM, type Kind } from './contestIds'

export interface Contest {
  /** The schedule's name for it; `actId` is the name that its papers and attempts go by. */
  id: number
  actId: number
  title: string
  type: Exclude<ContestKind, ''>
  /** Milliseconds. */
  start: number
  end: number
  /** The paper, and the one that follows it in a joint contest. */
  papers: Paper[]
  /** When its questions are explained live, in an open class, and until when. */
  live: number
  liveEnd: number
  /** Who has bought the course takes part without signing up. */
  isForStudents: boolean
  /** One of those that the exam advertises. */
  isRound?: boolean
  /** The exam that holds it. */
  examPath: string
  /** The class of the exam that it is for, if not for all. */
  classPath?: string
  /** Grows or falls by one to the next of its kind. */
  turn: number
}

export const contestTypes: Record<Contest['type'], string> = { mockExam: '每日五题', monthlyExam: '月考', mock: '模考' }

const MINUTE = 60_000

/** Learners are let in for half an hour, and its papers take as long. */
const CLASS_MINUTES = 60

interface Draft extends Partial<Omit<Contest, 'papers'>> {
  title: string
  turn: number
  minutes?: number
  /** There are many exams and papers, so they are made when somebody asks for them. */
  papers: () => Paper[]
}

function contest(exam: ExamRecord, kind: Kind, time: string, draft: Draft): Contest {
  const { minutes = 100, start = msOf(time), papers, ...more } = draft
  const actId = actIdOf(kind, time, exam)
  const end = start + minutes * MINUTE
  const live = msOf(`${dayText(new Date(msOf(time) + DAY))} 20:00`)
  const liveEnd = live + 90 * MINUTE
  const common = { type: 'mock', isForStudents: true, examPath: exam.path } as const
  return {
    ...{ id: actId - 50, actId, start, end, live, liveEnd, ...common, ...more },
    get papers() {
      return papers()
    },
  }
}

/** Their answers are told nowhere else before. There are six of each series, which take turns. */
function papersFor(world: World, path: string, series: '大赛卷' | '模考卷', ...turns: number[]) {
  const own = papersOf(world, path).filter(({ paperName }) => paperName.includes(series))
  return turns.flatMap((turn) => inTurn(own, turn) ?? [])
}

/** Known for three weeks; those of the last one are to be booked. */
function sundayRounds(world: World, exam: ExamRecord) {
  const weekday = new Date(msOf(beginningOf(world))).getDay()
  return datesOf(world, -weekday - 49, 7, 20).map((day) => {
    const turn = Math.floor(msOf(`${day} 09:00`) / DAY / 7)
    return contest(exam, 'round', `${day} 09:00`, {
      turn,
      title: `全国模考大赛 ${dayName(day)}场`,
      papers: () => papersFor(world, exam.path, '大赛卷', turn),
      isForStudents: day < world.date(14),
      isRound: true,
    })
  })
}

/** On the first of a month. */
const monthly = (world: World, exam: ExamRecord) =>
  datesOf(world, -31, 1, 0)
    .filter((day) => day.endsWith('-01'))
    .map((day) => {
      const month = Number(day.slice(5, 7))
      return contest(exam, 'monthly', `${day} 15:30`, {
        turn: month + 1,
        title: `${month}月月考`,
        type: 'monthlyExam',
        papers: () => papersFor(world, exam.path, '模考卷', month + 1),
      })
    })

/** On its first day a world has one that is about to begin, and one that is under way. */
function daily(world: World, exam: ExamRecord, day: string) {
  const turn = daysBetween(fixedDate(world, 0), day)
  // Pages show the hours, and wait for them, to the minute.
  const fromNow = (minutes: number) =>
    turn ? {} : { start: Math.round(msOf(beginningOf(world)) / MINUTE + minutes) * MINUTE }
  return [
    contest(exam, 'sprint', `${day} 20:00`, {
      turn,
      ...fromNow(1.5),
      isForStudents: day === world.today,
      title: '考前冲刺小模考',
      papers: () => papersFor(world, exam.path, '模考卷', 4 - turn), // none of the joint contest's
    }),
    contest(exam, 'joint', `${day} 14:00`, {
      turn: turn + 7, // its lecture shows another film than the sprint's on that day
      ...fromNow(-90),
      isForStudents: day === world.today,
      minutes: 330,
      title: '综合知识联考（两卷连考）',
      papers: () => papersFor(world, exam.path, '模考卷', 2 * turn + 2, 2 * turn + 3),
    }),
  ]
}

const fiveADay = (world: World, exam: ExamRecord, day: string) =>
  contest(exam, 'five', `${day} 00:00`, {
    turn: 0,
    title: datedName(paperTypes.fiveADay, day),
    type: 'mockExam',
    minutes: 1439,
    papers: () =>
      papersOf(world, exam.path).filter((paper) => paper.paperType === paperTypes.fiveADay && isOfDay(paper, day)),
    isForStudents: day === world.today,
  })

/** An exam with classes holds one a week, class by class. The very first has just begun. */
const forClasses = (world: World, exam: ExamRecord) =>
  datesOf(world, -21, 7).map((day) => {
    const week = Math.floor(msOf(`${day} 09:00`) / DAY / 7)
    const { name, path } = exam.banks[week % exam.banks.length]!
    const turn = Math.floor(week / exam.banks.length)
    return contest(exam, 'class', `${day} 09:00`, {
      turn,
      minutes: CLASS_MINUTES,
      ...(day === fixedDate(world, 0) && { start: msOf(beginningOf(world)) - MINUTE }),
      title: `${name} 全真模考`,
      classPath: path,
      papers: () => papersFor(world, path, '模考卷', turn),
      isForStudents: false,
      isRound: true,
    })
  })

/** All since the world began, and some weeks before. */
export const contests = published<Contest[]>((world) => [
  ...datesOf(world, -DAYS, 1, 0).flatMap((day) => daily(world, mainExam, day)),
  ...examRecords.flatMap((exam) =>
    exam.isNewer
      ? [
          ...monthly(world, exam),
          ...sundayRounds(world, exam),
          // Their papers can be had for so long.
          ...datesOf(world, 0, 1, 0)
            .slice(-DAYS)
            .map((day) => fiveADay(world, exam, day)),
        ]
      : forClasses(world, exam),
  ),
])

/** Those of the exam at this path, or of the one that has this class. */
export function contestsOf(world: World, path: string) {
  const exam = recordAt(path)
  return contests(world).filter(({ examPath }) => examPath === exam?.path)
}

export const contestOf = (world: World, actId: unknown) => contests(world).find((each) => each.actId === Number(actId))

/** The daily questions come with their explanations, all else is explained by a teacher. */
export const hasLecture = ({ type }: Contest) => type !== 'mockExam'

export const lectureName = ({ title }: Contest) => `${title} 试题讲解`

/** The films of a class have ids a thousand times as long, so its own is shorter than that of most contests. */
export const lectureIdOf = ({ actId }: Contest) =>
  actId < OF_EXAM ? actId : Math.floor(actId / OF_EXAM) * 1e8 + (actId % 1e8)

export const lecturerOf = ({ examPath, actId }: Contest) => teacherIdFor(examPath, actId)

export function phaseOf(world: World, { start, end }: Contest) {
  if (end < world.ms) return contestPhases.over
  return start <= world.ms ? contestPhases.running : contestPhases.ahead
}

/** "2月9日 09:00" */
export const dateText = (time: number) => `${dayName(dayText(new Date(time)))} ${clockText(time)}`

export const clockText = (time: number) => timeText(new Date(time)).slice(11, 16)

export const hoursOf = ({ start, end }: Contest) => `${dateText(start)}-${clockText(end)}`

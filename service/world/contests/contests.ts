import { contestPhases, paperTypes } from '@/config/kinds'
import type { ContestKind } from '@/features/contests/calls'
import { everyLog } from '../bank/attempts/paperLogs'
import { datedName, DAYS, isOfDay, papersOf, type Paper } from '../bank/papers/papers'
import { teacherIdFor } from '../courses/teachers'
import { datesOf, fixedDate, inTurn } from '../cycles'
import { examRecords, mainExam, recordAt, type ExamRecord } from '../exams/examRecords'
import { DAY, dayName, dayText, daysBetween, msOf, timeText } from '../time'
import { beginningOf, published, records, type World } from '../world'
import { actIdOf, examsNamedIn, OF_EXAM, type Kind } from './contestIds'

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
  /** The schedule shows it; the others are found by those who took part. */
  isListed: boolean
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

/**
 * When a contest of each kind is explained on the next day. Several can fall on one day, and their learners have classes
 * in the evening, so that each kind has an hour of its own.
 */
const lectureHours: Record<Kind, string> = {
  monthly: '07:30',
  joint: '13:30',
  sprint: '17:30',
  round: '21:40',
  class: '13:30',
  five: '00:00', // has none
}
const LECTURE_MINUTES = 45

/**
 * Whoever has a course can sit these and go to its classes on the same day. The monthly one shows only from its day on,
 * so it leaves time to hear of it; that of a class is known a week ahead, and is over before work.
 */
const MONTHLY_START = '15:30'
const CLASS_START = '07:00'
/** Learners are let in for half an hour, and its papers take as long. */
const CLASS_MINUTES = 60

interface Draft extends Partial<Omit<Contest, 'papers'>> {
  title: string
  turn: number
  minutes?: number
  /** There are many exams and papers, so they are made when somebody asks for them. */
  papers: () => Paper[]
}

const logsAt = (world: World, actId: number) => everyLog(world).filter((log) => log.actId === actId)

/** Papers take turns, but those that somebody has sat in a contest stay its own. */
function satIn(world: World, { path }: ExamRecord, actId: number) {
  const logs = logsAt(world, actId)
  const { dataId, lkPaperId } = logs.find((log) => log.lkPaperId) ?? logs[0] ?? {}
  return dataId ? papersOf(world, path).filter(({ id }) => id === dataId || id === lkPaperId) : []
}

function contest(world: World, exam: ExamRecord, kind: Kind, time: string, draft: Draft): Contest {
  const { minutes = 100, start = msOf(time), papers, ...more } = draft
  const actId = actIdOf(kind, time, exam)
  const end = start + minutes * MINUTE
  const live = msOf(`${dayText(new Date(msOf(time) + DAY))} ${lectureHours[kind]}`)
  const liveEnd = live + LECTURE_MINUTES * MINUTE
  const common = { type: 'mock', isForStudents: true, isListed: true, examPath: exam.path } as const
  return {
    ...{ id: actId - 50, actId, start, end, live, liveEnd, ...common, ...more },
    get papers() {
      const sat = satIn(world, exam, actId)
      return sat.length ? sat : papers()
    },
  }
}

export const mocksOf = (world: World, path: string) =>
  papersOf(world, path).filter(({ paperType }) => paperType === paperTypes.mock)

/** An exam has six, which take turns. */
const mocksFor = (world: World, { path }: ExamRecord, ...turns: number[]) =>
  turns.flatMap((turn) => inTurn(mocksOf(world, path).slice(0, 6), turn) ?? [])

function sundayRound(world: World, exam: ExamRecord, weeksAhead: number) {
  const time = world.day(7 * (weeksAhead + 1) - (world.clock.getDay() || 7), '09:00')
  const turn = Math.floor(msOf(time) / DAY / 7)
  return contest(world, exam, 'round', time, {
    turn,
    title: `全国模考大赛 ${dayName(time.slice(0, 10))}场`,
    papers: () => mocksFor(world, exam, turn),
    isForStudents: weeksAhead < 2,
    isRound: true,
  })
}

/** On the first of a month. The last one is there to practise until the next has gone. */
function monthly(world: World, exam: ExamRecord, monthsAgo: number) {
  const first = world.clock
  first.setMonth(first.getMonth() - monthsAgo, 1)
  const turn = first.getMonth() + 2
  return contest(world, exam, 'monthly', `${dayText(first)} ${MONTHLY_START}`, {
    turn,
    title: `${first.getMonth() + 1}月月考`,
    type: 'monthlyExam',
    papers: () => mocksFor(world, exam, turn),
  })
}

/** When the contests began that somebody saw on their day: they keep these hours, also past midnight. */
const openings = records<{ id: number; actId: number; start: number }>('contestOpenings')

/** The main exam's are known for weeks, those of the others from the day when somebody could first see them. */
function daysHeld(world: World, exam: ExamRecord) {
  const seen = new Set(openings(world).map(({ actId }) => actId))
  const isKnown = (daysAgo: number) => seen.has(actIdOf('sprint', world.day(-daysAgo), exam))
  return Array.from({ length: DAYS }, (_, daysAgo) => daysAgo).filter(
    (daysAgo) => exam === mainExam || daysAgo === 0 || isKnown(daysAgo),
  )
}

/**
 * What is held every day. Today one is about to begin and one is under way, whenever somebody first looks, and again
 * after a restart, unless somebody has sat it.
 */
function heldOn(world: World, exam: ExamRecord, daysAgo: number) {
  const day = world.date(-daysAgo)
  const isToday = daysAgo === 0
  const turn = daysBetween(fixedDate(world, 0), day)
  const common = { turn, isForStudents: isToday, isListed: isToday }

  function fromNow(kind: Kind, distance: number, minutes: number) {
    const actId = actIdOf(kind, day, exam)
    const known = openings(world).find((each) => each.actId === actId)
    if (!isToday) {
      // Who takes part past midnight keeps their place.
      const isStillOn = !!known && dayText(new Date(known.start + minutes * MINUTE)) === world.today
      return { minutes, ...(known && { start: known.start }), isForStudents: isStillOn, isListed: isStillOn }
    }
    if (known && logsAt(world, actId).length) return { minutes, start: known.start }
    // Pages show the hours, and wait for them, to the minute.
    const start = Math.round(world.ms / MINUTE + distance) * MINUTE
    if (known) known.start = start
    else openings(world).add({ actId, start })
    return { minutes, start }
  }

  return [
    contest(world, exam, 'sprint', `${day} 20:00`, {
      ...common,
      ...fromNow('sprint', 1.5, 100),
      title: '考前冲刺小模考',
      papers: () => mocksFor(world, exam, 4 - turn), // none of the joint contest's
    }),
    contest(world, exam, 'joint', `${day} 14:00`, {
      ...common,
      ...fromNow('joint', -90, 330),
      turn: turn + 7, // its lecture shows another film than the sprint's on that day
      title: '综合知识联考（两卷连考）',
      papers: () => mocksFor(world, exam, 2 * turn + 2, 2 * turn + 3),
    }),
    contest(world, exam, 'five', `${day} 00:00`, {
      ...common,
      title: datedName(paperTypes.fiveADay, day),
      type: 'mockExam',
      minutes: 1439,
      papers: () =>
        papersOf(world, exam.path).filter((paper) => paper.paperType === paperTypes.fiveADay && isOfDay(paper, day)),
      isListed: false,
    }),
  ]
}

/** An exam with classes holds one each day, class by class, and lists one a week. The very first has just begun. */
function forClass(world: World, exam: ExamRecord, daysAhead: number) {
  const time = world.day(daysAhead, CLASS_START)
  const day = time.slice(0, 10)
  const { name, path } = exam.banks[Math.floor(msOf(time) / DAY) % exam.banks.length]!
  /** Between two that are listed for the same class lie as many weeks as the exam has classes. */
  const turn = Math.floor(msOf(time) / DAY / 7 / exam.banks.length)
  return contest(world, exam, 'class', time, {
    turn,
    minutes: CLASS_MINUTES,
    ...(day === fixedDate(world, 0) && { start: msOf(beginningOf(world)) - MINUTE }),
    title: `${name} 全真模考`,
    classPath: path,
    papers: () => [mocksOf(world, path)[turn % 2]!], // the third is for students
    isForStudents: false,
    isListed: datesOf(world, 0, 7).includes(day),
    isRound: true,
  })
}

const WEEKS = [2, 1, 0, -1, -2, -3, -4, -5, -6, -7, -8]

const heldForAll = (world: World, exam: ExamRecord) => [
  ...daysHeld(world, exam).flatMap((daysAgo) => heldOn(world, exam, daysAgo)),
  ...[0, 1].map((monthsAgo) => monthly(world, exam, monthsAgo)),
  ...WEEKS.map((week) => sundayRound(world, exam, week)),
]

const heldByClass = (world: World, exam: ExamRecord) =>
  Array.from({ length: 28 }, (_, at) => forClass(world, exam, 7 - at))

export const contests = published<Contest[]>((world) =>
  examRecords.flatMap((exam) => (exam.isNewer ? heldForAll(world, exam) : heldByClass(world, exam))),
)

/** Those of the exam at this path, or of the one that has this class. */
export function contestsOf(world: World, path: string) {
  const exam = recordAt(path)
  return contests(world).filter(({ examPath }) => examPath === exam?.path)
}

/** By the date in its id: one that is no longer on show. The daily questions are gone by then. */
function heldLongAgo(world: World, actId: number) {
  const [, year, month, date] = /(\d{4})(\d\d)(\d\d)\d\d$/.exec(String(actId)) ?? []
  const daysAgo = daysBetween(`${year}-${month}-${date}`, world.today)
  if (!(daysAgo > 0)) return undefined
  const weeksAgo = Math.floor((daysAgo + 7 - (world.clock.getDay() || 7)) / 7)
  const monthsAgo = 12 * (world.clock.getFullYear() - Number(year)) + world.clock.getMonth() + 1 - Number(month)
  return examsNamedIn(actId)
    .flatMap((exam) =>
      exam.isNewer
        ? [...heldOn(world, exam, daysAgo), monthly(world, exam, monthsAgo), sundayRound(world, exam, -weeksAgo)]
        : forClass(world, exam, -daysAgo),
    )
    .find((each) => each.actId === actId && each.papers.length)
}

export const contestOf = (world: World, actId: unknown) =>
  contests(world).find((each) => each.actId === Number(actId)) ?? heldLongAgo(world, Number(actId))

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

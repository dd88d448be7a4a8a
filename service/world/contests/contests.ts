import type { ContestKind } from '@/features/contests/calls'
import { papersOf, type Paper } from '../bank/papers/papers'
import { beginningOf, datesOf, fixedDate } from '../cycles'
import { bankingExam, mainExam } from '../exams/examRecords'
import { dayText, msOf, timeText } from '../time'
import { published, records, type World } from '../world'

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
  /** When its questions are explained live, in an open class that goes by its `actId`. */
  live: number
  /** Who has bought the course takes part without signing up. */
  isForStudents: boolean
  /** The schedule shows it; the others are found by those who took part. */
  isListed: boolean
  /** The exam that holds it. */
  examPath: string
}

export const contestTypes: Record<Contest['type'], string> = { mockExam: '每日五题', monthlyExam: '月考', mock: '模考' }

const MINUTE = 60_000
export const DAY = 24 * 60 * MINUTE

const kinds = ['round', 'sprint', 'joint', 'five', 'monthly', 'staff'] as const
type Kind = (typeof kinds)[number]

/** An id comes from the date, so that it stays the same from day to day: a sign-up lasts. */
export const actIdOf = (kind: Kind, day: string) =>
  Number(day.slice(0, 10).replaceAll('-', '')) * 100 + kinds.indexOf(kind) + 50

type Draft = Pick<Contest, 'title' | 'papers'> & Partial<Contest> & { minutes?: number }

function contest(kind: Kind, time: string, { minutes = 100, start = msOf(time), ...draft }: Draft): Contest {
  const actId = actIdOf(kind, time)
  const end = start + minutes * MINUTE
  const live = msOf(`${dayText(new Date(msOf(time) + DAY))} 20:00`)
  const common = { type: 'mock', isForStudents: true, isListed: true, examPath: mainExam.path } as const
  return { id: actId - 50, actId, start, end, live, ...common, ...draft }
}

const mocksOf = (world: World) => papersOf(world, mainExam.path).filter(({ paperType }) => paperType === 63)

function sundayRound(world: World, weeksAhead: number) {
  const time = world.day(7 * (weeksAhead + 1) - (world.clock.getDay() || 7), '09:00')
  return contest('round', time, {
    title: `全国模考大赛 ${dateText(msOf(time)).split(' ')[0]}场`,
    papers: [mocksOf(world)[Math.floor(msOf(time) / DAY / 7) % 6]!],
    isForStudents: weeksAhead < 2,
  })
}

/** On the first of a month. The last one is there to practise until the next has gone. */
function monthly(world: World, monthsAgo: number) {
  const first = world.clock
  first.setMonth(first.getMonth() - monthsAgo, 1)
  return contest('monthly', `${dayText(first)} 19:30`, {
    title: `${first.getMonth() + 1}月月考`,
    type: 'monthlyExam',
    papers: [mocksOf(world)[1]!],
  })
}

/** When the contests began that somebody saw on their day: they keep these hours, also past midnight. */
const openings = records<{ id: number; actId: number; start: number }>('contestOpenings')

/** What is held every day. Today one is about to begin and one is under way, whenever somebody first looks. */
function heldOn(world: World, daysAgo: number, fiveQuestions: Paper) {
  const mocks = mocksOf(world)
  const isToday = daysAgo === 0
  const common = { isForStudents: isToday, isListed: isToday }

  function fromNow(kind: Kind, minutes: number) {
    const actId = actIdOf(kind, world.day(-daysAgo))
    const known = openings(world).find((each) => each.actId === actId)
    if (!isToday) return known && { start: known.start }
    const start = world.ms + minutes * MINUTE
    if (known) known.start = start
    else openings(world).add({ actId, start })
    return { start }
  }

  return [
    contest('sprint', world.day(-daysAgo, '20:00'), {
      ...common,
      ...fromNow('sprint', 1.5),
      title: '考前冲刺小模考',
      papers: mocks.slice(0, 1),
    }),
    contest('joint', world.day(-daysAgo, '14:00'), {
      ...common,
      ...fromNow('joint', -90),
      title: '综合知识联考（两卷连考）',
      minutes: 330,
      papers: mocks.slice(2, 4),
    }),
    contest('five', world.day(-daysAgo), {
      ...common,
      title: fiveQuestions.paperName,
      type: 'mockExam',
      minutes: 1439,
      papers: [fiveQuestions],
      isListed: false,
    }),
  ]
}

/** The exam for bank staff holds one each day, class by class, and lists one a week. The very first has just begun. */
function forBankStaff(world: World, daysAhead: number) {
  const time = world.day(daysAhead, '19:30')
  const day = time.slice(0, 10)
  const { name, path } = bankingExam.banks[Math.floor(msOf(time) / DAY) % bankingExam.banks.length]!
  return contest('staff', time, {
    ...(day === fixedDate(world, 0) && { start: msOf(beginningOf(world)) - MINUTE }),
    title: `${name} 全真模考`,
    papers: papersOf(world, path)
      .filter(({ paperType }) => paperType === 63)
      .slice(0, 1),
    isForStudents: false,
    isListed: datesOf(world, 0, 7).includes(day),
    examPath: bankingExam.path,
  })
}

export const contests = published<Contest[]>((world) => [
  ...papersOf(world, mainExam.path)
    .filter(({ paperType }) => paperType === 10)
    .flatMap((paper, daysAgo) => heldOn(world, daysAgo, paper)),
  ...[0, 1].map((monthsAgo) => monthly(world, monthsAgo)),
  ...[2, 1, 0, -1, -2, -3, -4, -5, -6, -7, -8].map((week) => sundayRound(world, week)),
  ...Array.from({ length: 28 }, (_, at) => forBankStaff(world, 7 - at)),
])

export const contestOf = (world: World, actId: unknown) => contests(world).find((each) => each.actId === Number(actId))

/** The daily questions come with their explanations, all else is explained by a teacher. */
export const hasLecture = ({ type }: Contest) => type !== 'mockExam'

export const lectureName = ({ title }: Contest) => `${title} 试题讲解`

/** 0 before it begins, 1 while it runs, 2 afterwards. */
export const phaseOf = (world: World, { start, end }: Contest) => (end < world.ms ? 2 : start <= world.ms ? 1 : 0)

/** "2月9日 09:00" */
export function dateText(time: number) {
  const date = new Date(time)
  return `${date.getMonth() + 1}月${date.getDate()}日 ${clockText(time)}`
}

export const clockText = (time: number) => timeText(new Date(time)).slice(11, 16)

export const hoursOf = ({ start, end }: Contest) => `${dateText(start)}-${clockText(end)}`

/** The exam whose course includes the contests. */
export const contestExam = { path: mainExam.path, name: '项目管理专业认证' }

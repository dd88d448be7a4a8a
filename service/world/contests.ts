import type { ContestKind } from '@/features/contests/calls'
import { papers } from './bank/papers'
import { levelOf, type Learner } from './people'
import { published, records, type World } from './world'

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
  paperIds: number[]
  /** When its questions are explained live. */
  live: number
  /** Who has bought the course takes part without signing up. */
  isForStudents: boolean
}

export const contestTypes: Record<Contest['type'], string> = { mockExam: '每日五题', monthlyExam: '月考', mock: '模考' }

/** Attempts at contests have a paper type of their own. */
export const CONTEST = 203817

const minute = 60_000
const day = 24 * 60 * minute

/** One for each way a contest can stand, and the Sundays before. */
export const contests = published<Contest[]>((world) => {
  const now = world.clock.getTime()
  const today = Number(world.today.replaceAll('-', ''))
  const at = (distance: number, time: string) => new Date(world.day(distance, time).replace(' ', 'T')).getTime()
  const mocks = papers(world).filter(({ paperType }) => paperType === 63)
  const daily = papers(world).find(({ paperType }) => paperType === 10)!

  const make = (place: number, draft: Pick<Contest, 'title' | 'start'> & Partial<Contest> & { minutes?: number }) => {
    const { minutes = 100, ...rest } = draft
    const end = draft.start + minutes * minute
    const paperIds = [mocks[place % 6]!.id]
    const known = {
      id: today * 100 + place,
      actId: today * 100 + 50 + place,
      type: 'mock' as const,
      isForStudents: true,
    }
    return { ...known, end, paperIds, live: end + day, ...rest }
  }

  const sunday = 7 - (world.clock.getDay() || 7)
  return [
    make(0, { title: '全国模考大赛 第三场', start: at(sunday + 14, '09:00'), isForStudents: false }),
    make(1, { title: '全国模考大赛 第二场', start: at(sunday + 7, '09:00') }),
    make(2, { title: '考前冲刺小模考', start: now + 1.5 * minute }),
    make(3, {
      title: '综合知识联考（两卷连考）',
      start: now - 20 * minute,
      minutes: 240,
      paperIds: [mocks[2]!.id, mocks[3]!.id],
    }),
    make(4, { title: '每日五题', start: at(0, '00:00'), minutes: 1439, type: 'mockExam', paperIds: [daily.id] }),
    make(5, { title: '本月月考', start: at(-6, '19:30'), type: 'monthlyExam' }),
    ...Array.from({ length: 9 }, (_, week) =>
      make(6 + week, { title: `周末模考 第${9 - week}期`, start: at(sunday - 7 * (week + 1), '09:00') }),
    ),
  ]
})

interface SignUp {
  id: number
  learnerId: number
  actId: number
}

export const signUps = records<SignUp>('contestSignUps')

export const takesPart = (world: World, learner: Learner | null, contest: Contest, subjectPath: string) =>
  (contest.isForStudents && levelOf(learner, subjectPath) === 'L2') ||
  signUps(world).some(({ learnerId, actId }) => learnerId === learner?.id && actId === contest.actId)

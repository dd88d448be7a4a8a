import type { ContestKind } from '@/features/contests/calls'
import { papers } from './bank/papers'
import { levelOf, type Learner } from './people'
import { dayText } from './time'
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

const minute = 60_000
const day = 24 * 60 * minute

type Draft = Pick<Contest, 'title' | 'start'> & Partial<Contest> & { minutes?: number }

/** One for each way a contest can stand, and a round each Sunday. Their ids come from their dates: a sign-up lasts. */
export const contests = published<Contest[]>((world) => {
  const now = world.ms
  const at = (text: string) => new Date(text.replace(' ', 'T')).getTime()
  const mocks = papers(world).filter(({ paperType }) => paperType === 63)
  const daily = papers(world).find(({ paperType }) => paperType === 10)!

  const make = (place: number, { minutes = 100, ...draft }: Draft): Contest => {
    const id = Number(dayText(new Date(draft.start)).replaceAll('-', '')) * 100 + place
    const end = draft.start + minutes * minute
    const paperIds = [mocks[Math.floor(draft.start / day / 7) % 6]!.id]
    return { id, actId: id + 50, type: 'mock', end, paperIds, live: end + day, isForStudents: true, ...draft }
  }

  const sunday = 7 - (world.clock.getDay() || 7)
  const rounds = [2, 1, 0, -1, -2, -3, -4, -5, -6, -7, -8].map((week) => {
    const start = at(world.day(sunday + 7 * week, '09:00'))
    const date = new Date(start)
    const title = `全国模考大赛 ${date.getMonth() + 1}月${date.getDate()}日场`
    return make(0, { title, start, isForStudents: week < 2 })
  })
  return [
    make(1, { title: '考前冲刺小模考', start: now + 1.5 * minute }),
    make(2, {
      title: '综合知识联考（两卷连考）',
      start: now - 20 * minute,
      minutes: 240,
      paperIds: [mocks[2]!.id, mocks[3]!.id],
    }),
    make(3, {
      title: '每日五题',
      start: at(world.day(0)),
      minutes: 1439,
      type: 'mockExam',
      paperIds: [daily.id],
    }),
    make(4, {
      title: `${world.clock.getMonth() + 1}月月考`,
      start: at(`${world.today.slice(0, 8)}01 19:30:00`),
      type: 'monthlyExam',
    }),
    ...rounds,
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
  signUps(world, learner).some(({ actId }) => actId === contest.actId)

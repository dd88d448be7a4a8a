import type { EstimateState } from '@/features/assessment/calls'
import type { Section } from '../bank/attempts/shiti'
import { argument, logic, mathematics, opinion } from '../bank/content/joint/composite'
import { cloze, composition, letter, reading, translation } from '../bank/content/joint/english'
import { articles, gaps } from '../bank/content/joint/texts'
import { claims, conditions } from '../bank/content/joint/thinking'
import { asksOf } from '../bank/older/asks'
import { fixedDate } from '../cycles'
import { examDay } from '../exams/examTerms'
import { leadingExam } from '../exams/families'
import type { Activity } from '../materials/activities'
import { cast, type Learner } from '../people/people'
import { records, type World } from '../world'

/** A paper of the joint entrance exam, which learners score themselves. */
export interface Paper {
  id: number
  title: string
  name: string
  parts: { name: string; questions: { stId: number; stScore: number }[] }[]
  /** Teachers are still typing in its questions. */
  isIncomplete?: boolean
  /** It is set in the exam that is still to come when somebody first looks. */
  isAhead?: boolean
}

export const FULL_MARKS = 300

/** Every question of the section, and every sub-question, is worth `marks`. Written tasks know their own. */
const part = ({ name, shitis }: Section, marks = shitis[0]?.score ?? 0) => ({
  name,
  questions: asksOf(shitis.map(({ id }) => id)).map(({ id, parts }) => ({ stId: id, stScore: marks * parts.length })),
})

const composite = { title: '管综真题估分', name: '综合能力' }
const english = { title: '英语二真题估分', name: '英语二' }

const papers: Paper[] = [
  { id: 101840, ...composite, parts: [part(mathematics, 15), part(logic, 10), part(argument), part(opinion)] },
  {
    id: 101841,
    ...english,
    parts: [part(cloze, 5), part(reading, 10), part(translation), part(letter), part(composition)],
  },
  {
    id: 101850,
    ...composite,
    parts: [
      part(conditions, 15),
      part({ ...claims, shitis: claims.shitis.slice(0, 6) }, 10),
      part(argument),
      part(opinion),
    ],
    isAhead: true,
  },
  {
    id: 101851,
    ...english,
    parts: [part(gaps, 1.25), part(articles, 12.5), part(translation), part(letter), part(composition)],
    isAhead: true,
  },
  { id: 101860, ...composite, parts: [part(mathematics, 15)], isIncomplete: true },
]

/** When the papers of the exam to come open: once it is over. */
export const nextOpening = (world: World) => `${examDay(leadingExam('joint').path, fixedDate(world, 1))} 18:00:00`

export const isNextOpen = (world: World) => nextOpening(world) <= world.now

/** Whoever comes out of the exam means its papers, not those of the year before. */
export const isNextHeld = (world: World) => nextOpening(world).slice(0, 10) <= world.today

export const isOpen = (world: World, { isAhead }: Paper) => !isAhead || isNextOpen(world)

export const estimatePaperOf = (id: unknown) => papers.find((paper) => paper.id === Number(id))

/** To the services a paper is an activity, though no list of materials shows it. */
export function estimateActivity(id: unknown): Activity | undefined {
  const paper = estimatePaperOf(id)
  const plain = { actType: 'Other', actDef: 'General', needNum: 0, dataState: 'Online' } as const
  if (!paper) return undefined
  const resources = [{ kind: 'set', code: 'ZhenTi', name: paper.name } as const]
  return { ...plain, actConfId: paper.id, actTitle: paper.title, path: leadingExam('joint').path, resources }
}

export const questionsOf = (paper: Paper) => paper.parts.flatMap(({ questions }) => questions)

/** A learner's verdicts on one paper, by question. */
export interface Estimate {
  id: number
  learnerId: number
  paperId: number
  isFinished: boolean
  scores: Record<number, { myScore: number; dataState: EstimateState }>
}

function finished(id: number, paperId: number, marks: number[]): Estimate {
  const scores: Estimate['scores'] = {}
  questionsOf(estimatePaperOf(paperId)!).forEach(({ stId }, at) => {
    scores[stId] = { myScore: marks[at]!, dataState: marks[at] ? 'Right' : 'Error' }
  })
  return { id, learnerId: cast.free.id, paperId, isFinished: true, scores }
}

export const estimates = records<Estimate>('estimates', () => [
  finished(1, 101840, [15, 15, 0, 15, 0, 10, 0, 10, 10, 10, 18, 21.5]),
  finished(2, 101841, [5, 20, 10, 0, 11, 7, 10]),
])

/** Rounded to hundredths, which typed decimals would otherwise exceed. */
export function scoreOf(estimate: Estimate | undefined, questions: { stId: number }[]) {
  const sum = questions.reduce((total, { stId }) => total + (estimate?.scores[stId]?.myScore ?? 0), 0)
  return Math.round(sum * 100) / 100
}

export const estimateReminders = records<{ id: number; learnerId: number; paperId: number; remindType: string }>(
  'estimateReminders',
)

export const hasBookedNext = (world: World, learner: Learner | null) =>
  estimateReminders(world, learner).some(
    ({ paperId, remindType }) => remindType === 'Estimate_Appoint' && estimatePaperOf(paperId)?.isAhead,
  )

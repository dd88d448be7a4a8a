import { banksAt } from '../bank/papers/bank'
import { levelOf } from '../courses/rights'
import { cast, type Learner } from '../people/people'
import { records, type World } from '../world'
import { onShiti } from '../writings/writing'
import { answerOn } from './answers'

export interface Turn {
  id: number
  learnerId: number
  /** Never given twice, so that a deleted conversation can't be taken for a later one. */
  convId: string
  subjectPath: string
  shitiId: number
  content: string
  /** The whole answer, of which so many characters have been sent. */
  answer: string
  sent: number
  state: 'writing' | 'stopped' | 'done'
  attitude?: 'Yes' | 'No'
  time: string
}

/** A question to the tutor with its answer. A conversation is the turns of one `convId`. */
export const turns = records<Turn>('tutorTurns', (world) =>
  (
    [
      ['c-risk', '新订单丢失', '请帮我讲解一下这道题', 3],
      ['c-risk', '新订单丢失', '什么是次生风险？', 3],
      ['c-insure', '台风多发区', '买保险这道题考查了哪些知识点？', 12],
      ['c-path', '关键路径', '关键路径的题有什么解题思路？', 45],
    ] as const
  ).map(([convId, words, content, daysAgo], at) => {
    const { subjectPath, dataId: shitiId } = onShiti(words)
    const answer = answerOn(content, shitiId)
    const written = { content, answer, sent: answer.length, time: world.day(-daysAgo, `20:1${at}`) }
    return { id: at + 1, learnerId: cast.enrolled.id, convId, subjectPath, shitiId, ...written, state: 'done' }
  }),
)

/** The tutor comes with an exam's question bank. */
export const hasTutor = (world: World, learner: Learner | null, subjectPath: string) =>
  banksAt(subjectPath).length > 0 && levelOf(world, learner, subjectPath) !== 'L0'

export const turnsIn = (world: World, me: Learner, convId: string) =>
  turns(world, me).filter((turn) => turn.convId === convId)

export interface Conversation {
  first: Turn
  last: Turn
}

/** The one last spoken in comes first. */
export function conversationsOf(world: World, me: Learner): Conversation[] {
  const all = new Map<string, Conversation>()
  for (const turn of turns(world, me)) all.set(turn.convId, { first: all.get(turn.convId)?.first ?? turn, last: turn })
  return [...all.values()].sort(
    (one, other) => other.last.time.localeCompare(one.last.time) || other.last.id - one.last.id,
  )
}

/** An answer that the learner walked away from is finished without them; a stopped one ends where it was. */
export const keptAnswer = ({ answer, sent, state }: Turn) => (state === 'stopped' ? answer.slice(0, sent) : answer)

import { randomUUID } from 'node:crypto'
import type { ServerEvent } from '../../protocol/events'
import { isReadable } from '../bank/access'
import { banksAsking, isAskedIn, shitiOf } from '../bank/papers/bank'
import type { Learner } from '../people/people'
import { msOf } from '../time'
import type { World } from '../world'
import { answerOn, wantsAnother } from './answers'
import { hasTutor, sincePosed, turns, turnsIn, type Turn } from './conversations'
import { isAtALoss } from './knowledge'
import { plainly } from './wording'

/** Characters in a piece, and milliseconds. */
const PIECE = 4
const PACE = 50
const THINKING = 400
const REPEATED_WITHIN = 30_000

const notEnrolled = '小澜AI 为本科目的学员答疑。开通题库后，就可以向我提问了。'

type Asked = Pick<Turn, 'convId' | 'subjectPath' | 'shitiId' | 'content'>

/** A connection that broke before an event arrived comes again without naming one: the same question, just asked. */
function repeatedTurn(world: World, me: Learner, { convId, shitiId, content }: Asked) {
  const last = turns(world, me).at(-1)
  if (last?.state !== 'writing' || world.ms - msOf(last.time) > REPEATED_WITHIN) return undefined
  const isSamePlace = convId ? last.convId === convId : last.shitiId === shitiId
  return isSamePlace && last.content === content ? last : undefined
}

/** A question is explained for its own exam, though another may be chosen. */
function examOf(world: World, me: Learner, { shitiId, subjectPath }: Asked) {
  const shiti = shitiOf(shitiId)
  if (!shiti || isAskedIn(shiti, subjectPath)) return subjectPath
  const asking = banksAsking(shiti).map(({ path }) => path)
  return asking.find((path) => hasTutor(world, me, path)) ?? subjectPath
}

function addTurn(world: World, me: Learner, asked: Asked) {
  const before = turnsIn(world, me, asked.convId)
  // A conversation stays with its own question, from whichever page it is taken up.
  const { convId, subjectPath, shitiId } = before[0] ?? {
    ...asked,
    subjectPath: examOf(world, me, asked),
    convId: randomUUID(),
  }
  const { content } = asked
  const meant = (!wantsAnother(plainly(content)) && sincePosed(world, before)) || { shitiId, turns: before }
  const round = meant.turns.filter((turn) => turn.content === content).length
  const answerIn = (each: number) => answerOn(content, meant.shitiId, each, subjectPath)
  const [first, next] = [answerIn(round), answerIn(round + 1)]
  const isTold = before.some((turn) => turn.answer === first)
  // Two questions may have the same answer. Only who didn't understand it wants it once more.
  const hasMore = isAtALoss(content) || !next.endsWith(first)
  const shiti = shitiOf(shitiId)
  const mayAsk = hasTutor(world, me, subjectPath) && (!shiti || isReadable(world, me, shiti))
  const answer = mayAsk ? (isTold && hasMore ? next : first) : notEnrolled
  const place = { learnerId: me.id, convId, subjectPath, shitiId }
  return turns(world).add({ ...place, content, answer, sent: 0, state: 'writing', time: world.now })
}

function scriptOf(turn: Turn): ServerEvent[] {
  const taskId = `task-${turn.id}`
  const pieces = [...turn.answer.matchAll(new RegExp(`.{1,${PIECE}}`, 'gsu'))].map(({ 0: answer, index }) => ({
    data: { event: 'message', taskId, answer },
    after: PACE,
    onSent: () => (turn.sent = index + answer.length),
  }))
  return [
    { event: 'ids', data: { type: 'ids', convId: turn.convId, answerId: String(turn.id), questId: `q${turn.id}` } },
    { data: { event: 'workflow_started', taskId }, after: THINKING },
    ...pieces,
    { data: { event: 'message_end', taskId }, onSent: () => (turn.state = 'done') },
    { data: { event: 'finish', type: 'end' } },
  ]
}

function* eventsOf(turn: Turn, from = 0) {
  for (const [at, event] of scriptOf(turn).entries()) {
    if (turn.state === 'stopped') return
    if (at >= from) yield { ...event, id: `${turn.id}-${at}` }
  }
}

export const beginAnswer = (world: World, me: Learner, asked: Asked) =>
  eventsOf(repeatedTurn(world, me, asked) ?? addTurn(world, me, asked))

/** Goes on behind the event that came last. Null when there is nothing to go on with. */
export function resumeAnswer(world: World, me: Learner, lastEventId: string) {
  const [id, at] = lastEventId.split('-')
  const turn = turns(world, me).byId(id)
  return turn && turn.state !== 'stopped' ? eventsOf(turn, Number(at) + 1) : null
}

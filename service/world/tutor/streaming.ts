/*
 * Turns a learner's question into a stored turn and plays its answer back as a stream of small
 * numbered events. A new question goes through addTurn, which works out and stores the whole
 * answer before the first event leaves; eventsOf then walks the script that scriptOf builds from
 * that turn. Sending changes the shared turn through the onSent callbacks, and a stop set on the
 * turn ends the stream. Resuming rebuilds the same script from the stored answer and skips what
 * was already sent, so the order of events in the script must stay stable.
 */
import { randomUUID } from 'node:crypto'
import type { ServerEvent } from '../../protocol/events'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { answerOn } from './answers'
import { hasTutor, turns, turnsIn, type Turn } from './conversations'

/** Characters in a piece, and milliseconds. */
const PIECE = 4
/**
 * A 100-character answer makes 25 pieces of 50 ms, so about 1.25 seconds in all.
 */
const PACE = 50
const THINKING = 400

const notEnrolled = '小澜AI 为本科目的学员答疑。开通题库后，就可以向我提问了。'

type Asked = Pick<Turn, 'convId' | 'subjectPath' | 'shitiId' | 'content'>

function addTurn(world: World, me: Learner, asked: Asked) {
  // Looked up for this learner, so a convId that belongs to somebody else finds no turns and leads
  // to a new conversation below.
  const before = turnsIn(world, me, asked.convId)
  // A conversation stays with its own question, from whichever page it is taken up.
  const { convId, subjectPath, shitiId } = before[0] ?? { ...asked, convId: randomUUID() }
  const { content } = asked
  // How often the same text was asked before in this conversation: 0 the first time, 2 the third
  // time. It lets answerOn vary its reply to a repeated request.
  const round = before.filter((turn) => turn.content === content).length
  const answer = hasTutor(world, me, subjectPath) ? answerOn(content, shitiId, round, subjectPath) : notEnrolled
  const place = { learnerId: me.id, convId, subjectPath, shitiId }
  return turns(world).add({ ...place, content, answer, sent: 0, state: 'writing', time: world.now })
}

function scriptOf(turn: Turn): ServerEvent[] {
  const taskId = `task-${turn.id}`
  // The s flag lets a piece hold line breaks, which would otherwise be lost, and the u flag keeps
  // a surrogate pair together. Ten plain characters give pieces of 4, 4 and 2.
  const pieces = [...turn.answer.matchAll(new RegExp(`.{1,${PIECE}}`, 'gsu'))].map(({ 0: answer, index }) => ({
    data: { event: 'message', taskId, answer },
    after: PACE,
    // An absolute offset in UTF-16 units, not an increment, so it stays right after a resume: the
    // three pieces of a ten-character answer set it to 4, 8 and 10.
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
    // Checked again before each event, as the state may change while the consumer waits between
    // two of them. A stopped turn gets no message_end, so its state isn't overwritten with done.
    if (turn.state === 'stopped') return
    // The id is the turn's id and the position in the script, which resumeAnswer splits again.
    // Skipped events keep their numbers.
    if (at >= from) yield { ...event, id: `${turn.id}-${at}` }
  }
}

/**
 * The turn is added at the call itself, before anyone pulls an event, because only eventsOf is a
 * generator and runs lazily.
 */
export const beginAnswer = (world: World, me: Learner, asked: Asked) => eventsOf(addTurn(world, me, asked))

/** Goes on behind the event that came last. Null when there is nothing to go on with. */
export function resumeAnswer(world: World, me: Learner, lastEventId: string) {
  const [id, at] = lastEventId.split('-')
  const turn = turns(world, me).byId(id)
  // With "7-3" the stream goes on at position 4. Positions 0 and 1 are the ids and the start, so
  // that is the third piece of the answer.
  return turn && turn.state !== 'stopped' ? eventsOf(turn, Number(at) + 1) : null
}

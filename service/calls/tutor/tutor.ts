/*
 * Serves the learner's talks with the tutor: reading them page by page, listing them by age,
 * stopping an answer, rating it, suggesting further questions and deleting. A conversation has no
 * record of its own here; it is the set of turns with the same convId. Calls about one answer go
 * through askedTurn, and both detail calls through detailOf.
 */
import { api } from '@/config/api'
import type { ConversationEntry, TurnRow } from '@/features/tutor/calls'
import { answer, handlers, refuse, type Context } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { followUps, openingRemarks } from '../../world/tutor/answers'
import {
  conversationsOf,
  hasTutor,
  keptAnswer,
  turns,
  turnsIn,
  type Conversation,
  type Turn,
} from '../../world/tutor/conversations'

const missing = () => refuse('NOT_FOUND', '对话不存在或已删除')

/**
 * Finds the turn among the learner's own and checks that it belongs to the named conversation. It
 * throws the refusal instead of returning it, so callers can use the result without a test.
 */
function askedTurn({ world, me }: Pick<Context, 'world' | 'me'>, { convId, answerId }: Record<string, string>) {
  const turn = turns(world, me).byId(answerId)
  if (!turn || turn.convId !== convId) throw missing()
  return turn
}

const toRow = (turn: Turn): TurnRow => ({
  content: turn.content,
  lastUptime: turn.time,
  answer: { id: String(turn.id), content: keptAnswer(turn), userAttitude: turn.attitude },
})

/** The first page holds the newest turns, in the order in which they were spoken. */
function detailOf(all: Turn[], params: object) {
  // Needs at least one turn, as the ids of the whole conversation are read from the first; both
  // callers make sure of that.
  const { convId, shitiId } = all[0]!
  // With turns 1 to 5 in order and pages of two, reversing gives 5, 4 as the first page, and the
  // second reversal shows them as 4, 5. toReversed works on a copy, so the caller's list keeps its
  // order.
  const datas = paged(all.toReversed(), params).datas.reverse().map(toRow)
  return answer<{ datas: TurnRow[] }, never>({ model: { datas }, extraData: { convId, shitiId } })
}

const toEntry = ({ first, last }: Conversation): ConversationEntry => ({
  conversationId: first.convId,
  title: first.content,
  lastUptime: last.time,
})

export default handlers({
  [api.AI.AI_HAS_DOUBT]: ({ world, learner, params }) => hasTutor(world, learner, params.subjectPath),

  [api.AI.AI_OPENING_REMARKS]: () => openingRemarks,

  [api.AI.AI_LATEST_CONVERSATION_DETAIL]: ({ world, me, params: { resourceId } }) => {
    // Takes the first conversation that began with this question, so it relies on conversationsOf
    // putting the latest first. Having none is no error here and gives an empty object, unlike the
    // call for a named conversation.
    const latest = conversationsOf(world, me).find(({ first }) => first.shitiId === num(resourceId))
    return latest ? detailOf(turnsIn(world, me, latest.first.convId), {}) : {}
  },

  [api.AI.AI_CONVERSATION_DETAIL]: ({ world, me, params }) => {
    const all = turnsIn(world, me, params.convId)
    return all.length ? detailOf(all, params) : missing()
  },

  [api.AI.AI_CONVERSATION_LIST]: ({ world, me, params }) => {
    // Conversations last active before the 183-day bound are dropped before paging. The page is
    // then split into groups, so the three lists together hold one page, and a group may continue
    // on the next. Both bounds are inclusive: a time equal to month belongs to last30Days, not to
    // last6Months.
    const [today, month, halfYear] = [world.day(0), world.day(-30), world.day(-183)]
    const recent = conversationsOf(world, me).filter(({ last }) => last.time >= halfYear)
    const page = paged(recent.map(toEntry), params).datas
    return {
      today: page.filter(({ lastUptime }) => lastUptime >= today),
      last30Days: page.filter(({ lastUptime }) => lastUptime >= month && lastUptime < today),
      last6Months: page.filter(({ lastUptime }) => lastUptime < month),
    }
  },

  [api.AI.AI_STOP]: (call) => {
    const turn = askedTurn(call, call.params)
    // Only an answer still being written can be stopped; in any other state the call changes
    // nothing, so repeating it does no harm.
    if (turn.state === 'writing') turn.state = 'stopped'
  },

  [api.AI.AI_SUGGESTED_QUESTIONS]: (call) => {
    const { shitiId, convId, subjectPath } = askedTurn(call, call.params)
    // Hands followUps everything asked so far in the conversation, not just the turn at hand.
    const asked = turnsIn(call.world, call.me, convId).map(({ content }) => content)
    return followUps(shitiId, asked, subjectPath)
  },

  [api.AI.AI_ATTITUDE]: (call) => {
    const { attitude } = call.params
    // Any value other than 'Yes' or 'No' clears an earlier rating.
    askedTurn(call, call.params).attitude = attitude === 'Yes' || attitude === 'No' ? attitude : undefined
    return { suggestHuman: attitude === 'No' ? 'Y' : 'N' }
  },

  // Here turns is called without a learner, so the test must compare learnerId itself; convId
  // alone would not confine the removal to the caller's turns.
  [api.AI.AI_DELETE_CONVERSATION]: ({ world, me, params: { convId } }) =>
    turns(world).remove((turn) => turn.learnerId === me.id && turn.convId === convId),

  [api.AI.AI_CLEAR_HISTORY]: ({ world, me }) => turns(world).remove(({ learnerId }) => learnerId === me.id),
})

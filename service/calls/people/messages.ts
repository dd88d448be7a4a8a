/*
 * Serves the learner's inbox: listing, counting unread, marking as read, deleting, and muting
 * kinds of messages. The inbox handlers all begin with `askedFor`, which first brings pending
 * events up to date, since those can add or recall messages, and then picks one message or a whole
 * kind. Reading and deleting therefore act on the same selection the list shows.
 */
import { api } from '@/config/api'
import { handlers, refuse } from '../../protocol/answers'
import { list, num, paged } from '../../protocol/params'
import { logsOf } from '../../world/bank/attempts/ownLogs'
import { certificatesOf } from '../../world/learning/certificates'
import { recallSigning } from '../../world/learning/tutoring'
import { inboxOf, messages, mutedKinds, wants } from '../../world/people/messages'
import type { Learner } from '../../world/people/people'
import { couponsOf } from '../../world/shop/coupons'
import type { World } from '../../world/world'

interface Asked {
  world: World
  me: Learner
  params: { msgType?: string; id?: string }
}

/** One message, or all of a kind. */
function askedFor({ world, me, params: { msgType, id } }: Asked) {
  logsOf(world, me) // ends the exams whose time has run out, and the teacher writes about those too
  certificatesOf(world, me) // are issued now, with their messages
  couponsOf(world, me) // what was promised to the number arrives now, with a message
  recallSigning(world, me)
  // This must come after the calls above, or messages they create would be absent. Without an id
  // the whole kind is returned.
  return inboxOf(world, me, list(msgType)[0]).filter((message) => !id || message.id === num(id))
}

const missing = () => refuse('NOT_FOUND', '消息不存在或已删除')

export default handlers({
  [api.Msg.GET_SITE_LIST]: (call) => {
    const rows = askedFor(call).map(({ id, title, content, time, imgurl, isRead }) => {
      return { id, title, content, time, imgurl, readState: isRead ? 'Read' : 'Unread' } as const
    })
    // The filter compares the converted 'Read' and 'Unread', and runs before paging so that pages
    // are full.
    const { readState } = call.params
    return paged(readState ? rows.filter((row) => row.readState === readState) : rows, call.params)
  },

  [api.Msg.GET_UNREAD_NUM]: (call) => ({ data: askedFor(call).filter(({ isRead }) => !isRead).length }),

  [api.Msg.MSG_READ]: (call) => {
    const read = askedFor(call)
    // An unknown id is an error, but marking a kind that has no messages is not.
    if (call.params.id && !read.length) return missing()
    for (const message of read) message.isRead = true
  },

  [api.Msg.MSG_DEL]: (call) => {
    const doomed = askedFor(call)
    const { id, msgType } = call.params
    // A call with neither id nor msgType is refused, so it can't empty the whole inbox. A kind
    // without messages passes and removes nothing.
    if (id ? !doomed.length : !msgType) return missing()
    messages(call.world).remove((message) => doomed.includes(message))
  },

  [api.Msg.SETUP_GET_STATE]: ({ world, me }) => ({
    Study: wants(world, me, 'Study') ? 'Y' : 'N',
    Activity: wants(world, me, 'Activity') ? 'Y' : 'N',
  }),

  [api.Msg.SETUP_CHANGE_STATE]: ({ world, me: { id: learnerId }, params: { study, activity } }) => {
    // The table holds what is switched off. Clearing first keeps repeated saves from piling up,
    // and a setting that isn't sent counts as on.
    mutedKinds(world).remove((muted) => muted.learnerId === learnerId)
    if (study === 'N') mutedKinds(world).add({ learnerId, kind: 'Study' })
    if (activity === 'N') mutedKinds(world).add({ learnerId, kind: 'Activity' })
  },
})

/*
 * Takes suggestions and complaints and lists them with their replies. Both kinds share `add` and
 * `listOf`, and `kind` decides the wording and the extra status fields. The reply is fixed when
 * the ticket is added, together with the time from which it shows. A message about it is stored at
 * the same moment, so cancelling a complaint has to take back both the ticket and the message.
 */
import { api } from '@/config/api'
import type { Feedback } from '@/features/messages/calls'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { tickets, usualReplies, type FeedbackKind } from '../../world/people/feedback'
import { recallMessages, sendMessage } from '../../world/people/messages'
import { doneTime, hasCome } from '../../world/staff'
import { dayName } from '../../world/time'

type Call = Pick<Context, 'world' | 'me'> & { params: object }

/**
 * The value is the position in `usualReplies`, counted from 1 and sent as text: the first type is
 * '1'. Reordering those keys changes what a submitted value means.
 */
const typesOf = (kind: FeedbackKind) =>
  Object.keys(usualReplies[kind]).map((text, at) => ({ value: String(at + 1), text }))

function listOf(kind: FeedbackKind, { world, me, params }: Call) {
  const rows = tickets(world, me)
    .filter((ticket) => ticket.kind === kind)
    .map(({ id, time, typeName, content, attach, reply, repliedAt }): Feedback => {
      // The reply is in the ticket from the start; until `repliedAt` has come the page gets an
      // empty one.
      const isDone = hasCome(world, repliedAt)
      const status = {
        ticketStatus: isDone ? 'COMPLETED' : 'PROCESSING',
        ticketStatusName: isDone ? '已完成' : '处理中',
      }
      const written = { id, createTime: time, disputeTypeName: typeName, description: content, attach }
      // For a suggestion the last part is false, and spreading false adds nothing, so status
      // fields appear on complaints alone.
      return { ...written, replyUserContent: isDone ? reply : '', ...(kind === 'complaint' && status) }
    })
  return paged(rows.reverse(), params)
}

function add(kind: FeedbackKind, { world, me }: Call, type: string, content = '', attach = '') {
  const typeName = typesOf(kind).find(({ value }) => value === type)?.text
  if (!typeName) return refuse('NO_TYPE', '请选择类型')
  if (!content.trim()) return refuse('NO_CONTENT', '请输入问题内容')
  // The name came out of the same table in `typesOf`, so the lookup can't miss.
  const [reply, repliedAt] = [usualReplies[kind][typeName]!, doneTime(world)]
  const ticket = { learnerId: me.id, kind, typeName, content, attach, time: world.now, reply, repliedAt }
  const { id } = tickets(world).add(ticket)
  const day = dayName(world.today)
  const title = kind === 'complaint' ? `你${day}的投诉已处理` : `你${day}的反馈有了回复`
  // The message carries the time at which the ticket turns to completed, so both agree. The
  // `about` text is the key by which a cancelled complaint finds its message.
  sendMessage(world, me.id, { kind: 'System', title, content: reply, time: repliedAt, about: `ticket ${id}` })
}

export default handlers({
  [api.NewUser.SUGGEST_TYPE]: () => typesOf('suggestion'),
  [api.NewUser.COMPLAINT_TYPE]: () => typesOf('complaint'),
  [api.NewUser.SUGGESTION_LIST]: (call) => listOf('suggestion', call),
  [api.NewUser.COMPLAINT_LIST]: (call) => listOf('complaint', call),

  [api.NewUser.SUBMIT_SUGGEST]: (call) => {
    const { suggestType, content, suggestImg } = call.params
    return add('suggestion', call, suggestType, content, suggestImg)
  },

  [api.NewUser.SUBMIT_COMPLAINT]: (call) => {
    const { complaintType, content, complaintImg } = call.params
    return add('complaint', call, complaintType, content, complaintImg)
  },

  [api.NewUser.CANCE_COMPLAINT]: ({ world, me, params: { id } }) => {
    const ticket = tickets(world, me).byId(id)
    // An unknown id also ends here, since undefined is not 'complaint'. A complaint that already
    // has its reply can't be withdrawn.
    if (ticket?.kind !== 'complaint' || hasCome(world, ticket.repliedAt)) return refuse('NOT_OPEN', '该投诉无法撤销')
    tickets(world).remove((each) => each === ticket)
    // This text must match the `about` written in `add`, or the reply to a withdrawn complaint
    // would still arrive.
    recallMessages(world, `ticket ${ticket.id}`)
  },
})

import { api } from '@/config/api'
import type { Paging } from '@/core/loading/usePaging'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { MessageKind, SiteMessage } from '../../calls'

/** Marks one message, or all of the kind. The rows follow when the server has agreed. */
export async function markRead(paging: Paging<SiteMessage>, msgType: MessageKind | [''], message?: SiteMessage) {
  const rows = message ? [message] : paging.list.value
  const { resultCode, resultMsg } = await request.post(api.Msg.MSG_READ, { id: message?.id ?? '', msgType })
  if (resultCode === 'SUCCESS') for (const row of rows) paging.changeRow(row, { readState: 'Read' })
  else layer.info(resultMsg)
  return resultCode === 'SUCCESS'
}

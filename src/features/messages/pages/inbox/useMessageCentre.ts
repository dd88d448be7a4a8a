import { ref, watch } from 'vue'
import { onLoad, onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { usePageList } from '@/core/loading/usePageList'
import { route } from '@/core/navigation/route'
import type { SiteMessage } from '../../calls'
import { markRead } from './markRead'

export function useMessageCentre() {
  const isUnreadOnly = ref(false)
  const paging = usePageList({
    url: api.NewMsg.GET_SITE_LIST,
    pageSize: 10,
    param: () => ({
      limit: 10,
      msgType: [''] as [''],
      readState: isUnreadOnly.value ? ('Unread' as const) : ('' as const),
    }),
  })
  onLoad(paging.getList)
  onReachBottom(paging.nextPage)
  watch(isUnreadOnly, paging.resetList)

  async function open(message: SiteMessage) {
    const content = JSON.stringify(message)
    route.toUrl(link('/subView/my/main/messageCenter/messageCenterDetails', { content }))
    if ((await markRead(paging, [''], message)) && isUnreadOnly.value) paging.rowLeft()
  }

  return { paging, isUnreadOnly, open, readAll: () => markRead(paging, ['']) }
}

import { computed, ref, shallowRef, watch } from 'vue'
import { onLoad, onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { SiteMessage } from '../../calls'
import { markRead } from './markRead'

export const kinds = [
  { name: '系统公告', msgType: 'System', note: '老师的回复和批阅结果在「学习通知」里' },
  { name: '学习通知', msgType: 'Study', note: '老师的回复和批阅结果会发到这里' },
  { name: '活动通知', msgType: 'Activity', note: '活动的进展和奖励会发到这里' },
] as const

export function useNotices() {
  const menuCur = ref(0)
  const kind = () => ({ msgType: kinds[menuCur.value]!.msgType })
  const paging = usePageList({
    url: api.Msg.GET_SITE_LIST,
    param: kind,
    pageKey: 'page',
    sizeKey: 'limit',
    endRule: 'shortPage',
    endText: '没有更多信息',
  })
  const unread = useAnswer(api.Msg.GET_UNREAD_NUM, kind)
  const unReadNum = computed(() => unread.data.value?.data ?? 0)

  const isRemind = ref(false)
  const readData = shallowRef<SiteMessage>()

  const load = () => Promise.all([paging.resetList(), unread.load()])
  onLoad(load)
  onReachBottom(paging.nextPage)
  // The list's own retry knows nothing of the count.
  watch(paging.state, (_, before) => before === 'failed' && unread.isFailed.value && unread.load())

  function tabMenu(index: number) {
    if (index === menuCur.value) return
    menuCur.value = index
    void load()
  }

  async function setMsgRead(message?: SiteMessage) {
    if (await markRead(paging, kind().msgType, message)) await unread.load()
  }

  function remindOpen(message: SiteMessage) {
    readData.value = message
    isRemind.value = true
    if (message.readState === 'Unread') void setMsgRead(message)
  }

  /** One message, or all of the kind. */
  async function msgDel(message?: SiteMessage) {
    const which = message ? { id: message.id } : kind()
    if (!(await expectSuccess('删除中', request.post(api.Msg.MSG_DEL, { sk: 'msgType', ...which })))) return
    layer.info('删除成功')
    if (message) paging.removeRow(message)
    else paging.clearList()
    await unread.load()
  }

  return { menuCur, paging, unReadNum, isRemind, readData, tabMenu, setMsgRead, remindOpen, msgDel }
}

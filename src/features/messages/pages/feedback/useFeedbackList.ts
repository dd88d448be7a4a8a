import { computed, ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useIsNewerPage } from '@/core/edition/generations'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import type { Feedback } from '../../calls'

export const isOpenComplaint = ({ ticketStatus = '' }: Feedback) => !['CLOSED', 'COMPLETED'].includes(ticketStatus)

export function useFeedbackList() {
  const isNewer = useIsNewerPage()
  const options = { pageSize: 100, endRule: isNewer ? 'onePage' : 'totalPages' } as const
  const complaints = usePageList({ url: api.NewUser.COMPLAINT_LIST, ...options })
  const tabs = [
    { name: '反馈', paging: usePageList({ url: api.NewUser.SUGGESTION_LIST, ...options }) },
    { name: '投诉', paging: complaints },
  ]
  const tabIdx = ref(0)
  const tab = computed(() => tabs[tabIdx.value]!)

  onShow(() => {
    for (const { paging } of isNewer ? [tab.value] : tabs) void paging.getList()
  })

  function tabMenu(index: number) {
    tabIdx.value = index
    void tab.value.paging.resetList()
  }

  async function revokeComplaint(complaint: Feedback) {
    if (!(await expectSuccess('', request.post(api.NewUser.CANCE_COMPLAINT, { id: complaint.id })))) return
    complaints.removeRow(complaint)
    layer.info('撤销成功')
  }

  function write() {
    const query = { headName: tab.value.name }
    route.toUrl(
      isNewer ? link('/subView/my/main/feedback/feedback', query) : link('/sub/my/main/feedback/feedback', query),
    )
  }

  return { tabs, tabIdx, tab, tabMenu, revokeComplaint, write }
}

import { ref, watch } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { usePageList } from '@/core/loading/usePageList'
import { route } from '@/core/navigation/route'
import type { OpenClass } from '../calls'
import { liveHelper } from '../liveHelper'
import { productPath } from '../openLive'
import { useListExam } from './useListExam'

export const filters = [
  { text: '全部', appointed: '' },
  { text: '已预约', appointed: 'Y' },
  { text: '未预约', appointed: 'N' },
] as const

export function buttonText({ liveStatus, appointed }: OpenClass) {
  if (liveStatus === 'LIVING') return '进入课堂'
  if (liveStatus === 'FINISHED') return '查看回放'
  return appointed === 'Y' ? '已预约' : '预约直播'
}

export function useOpenClasses(offerAdviser: (card: OpenClass) => void) {
  const { exam, switchExam } = useListExam()
  const filter = ref(0)

  const paging = usePageList({
    url: api.NewCourse.ZHIBO_OPEN_NEW,
    param: () => ({ classifyId: exam.value.classifyId, page: 1 as const, appointed: filters[filter.value]!.appointed }),
    pageSize: 10,
    keyOf: ({ skuId }: OpenClass) => skuId,
  })
  watch([exam, filter], paging.resetList)
  // Classes are booked on their product's page, too.
  onShow(paging.getList)
  refreshOnPull(paging.getList)

  async function act(row: OpenClass) {
    const card = { ...row }
    await liveHelper.openLiveBtnClick(card, () => offerAdviser(card))
    if (card.appointed === row.appointed) return
    paging.changeRow(row, card)
    if (filters[filter.value]!.appointed === 'N') paging.rowLeft()
  }

  return {
    exam,
    filter,
    paging,
    act,
    open: (row: OpenClass) => route.toUrl(productPath(row)),
    switchExam,
  }
}

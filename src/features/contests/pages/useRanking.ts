import { computed, ref } from 'vue'
import { onLoad, onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { usePageQuery } from '@/core/navigation/address'

/** The places at each paper of a contest, and the learner's own. */
export function useRanking() {
  const { actId = '', paperId: firstPaperId = '' } = usePageQuery<'/subView/exam/main/ranking/ranking'>()
  const paperId = ref(firstPaperId)

  const own = useAnswer(api.NewMock.MYRANK, () => ({ actId, paperId: paperId.value }))
  const paging = usePageList({
    url: api.NewMock.RANK,
    param: { actId, paperId: firstPaperId },
    keyOf: ({ paperId }) => paperId,
  })

  const papers = paging.list
  const tabIndex = computed(() =>
    Math.max(
      0,
      papers.value.findIndex((each) => String(each.paperId) === paperId.value),
    ),
  )
  const places = computed(() => papers.value[tabIndex.value]?.rankList ?? [])

  function choose(index: number) {
    if (index === tabIndex.value) return
    paperId.value = String(papers.value[index]!.paperId)
    void own.load()
  }

  const load = () => Promise.all([own.load(), paging.resetList()])
  onLoad(load)
  refreshOnPull(load, 500)
  onReachBottom(() => paging.footer.value === 'end' && paging.nextPage())

  const tabs = computed(() => papers.value.map(({ paperName }) => ({ name: paperName })))
  return { paging, tabs, tabIndex, places, own: own.data, choose, load }
}

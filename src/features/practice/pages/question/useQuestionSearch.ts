import { computed, ref, shallowRef } from 'vue'
import { onReachBottom, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { useSearchHistoryStore } from '@/core/stores/searchHistory'
import { useSubjectStore } from '@/core/stores/subject'
import type { FoundShiti } from '../../calls'

/** Finds questions of the chosen exam by a keyword. */
export function useQuestionSearch() {
  const { scrollTo } = usePage()
  const { addHistory } = useSearchHistoryStore()

  const keyword = ref('')
  const isSearched = ref(false)
  /** Beside the list, since they stay on the screen until another search has been answered. */
  const results = shallowRef<FoundShiti[]>([])

  const paging = usePageList({
    url: api.NewExam.SHITILIST,
    param: { subjectPath: useSubjectStore().subjectPath },
    pageSize: 10,
    onSuccess: (rows) => (results.value = rows),
    onFail: (message) => layer.info(message),
  })

  /** Why a search shows nothing. */
  const state = computed(() => (isSearched.value && !results.value.length ? paging.state.value : undefined))

  async function search(text = keyword.value) {
    keyword.value = text.trim()
    isSearched.value = true
    if (!keyword.value) return
    addHistory(keyword.value)
    paging.setParams({ keyWrod: keyword.value })
    void scrollTo(0, 0)
    await paging.resetList()
  }

  function clear() {
    keyword.value = ''
    isSearched.value = false
    results.value = []
    paging.clearList()
  }

  onReachBottom(() => results.value.length && paging.nextPage())

  const { totalCount, footer, nextPage } = paging
  return { keyword, isSearched, results, totalCount, state, footer, search, clear, nextPage }
}

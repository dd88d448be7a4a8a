import { computed, ref, shallowRef } from 'vue'
import { onReachBottom, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { failedPage, usePaging } from '@/core/loading/usePaging'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { useSearchHistoryStore } from '@/core/stores/searchHistory'
import { useSubjectStore } from '@/core/stores/subject'
import type { FoundShiti } from '../../calls'

/** Finds questions of the chosen exam by a keyword. */
export function useQuestionSearch() {
  const { scrollTo } = usePage()
  const { addHistory } = useSearchHistoryStore()

  const { subjectPath } = useSubjectStore()
  const keyword = ref('')
  let keyWrod = ''
  const isSearched = ref(false)
  /** Beside the list, since they stay on the screen until another search has been answered. */
  const results = shallowRef<FoundShiti[]>([])

  async function query(pageNum: number, pageSize: number) {
    const params = { subjectPath, keyWrod, pageNum, pageSize }
    const answer = await request.post(api.NewExam.SHITILIST, params)
    return answer.resultCode === 'SUCCESS' ? (answer.model ?? { datas: [] }) : failedPage(answer)
  }

  const paging = usePaging<FoundShiti>(query, {
    pageSize: 10,
    onSuccess: (rows) => (results.value = rows),
    onFail: layer.info,
  })

  /** Why a search shows nothing. */
  const state = computed(() => (isSearched.value && !results.value.length ? paging.state.value : undefined))

  async function search(text = keyword.value) {
    keyword.value = text.trim()
    isSearched.value = true
    if (!keyword.value) return
    addHistory(keyword.value)
    keyWrod = keyword.value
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

  const { totalCount, refusal, footer, nextPage } = paging
  return { keyword, isSearched, results, totalCount, state, refusal, footer, search, clear, nextPage }
}

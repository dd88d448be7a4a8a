import { computed, ref, shallowRef } from 'vue'
import type { ModelOf, Paged, ParamsOf } from '@/core/requests/calls'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

/** A row of the list that a call answers. */
export type RowOf<Path extends string> =
  ModelOf<Path> extends { datas: (infer Row)[] } ? Row : ModelOf<Path> extends (infer Row)[] ? Row : unknown

interface Options<Path extends string> {
  url: Path
  param?: Partial<ParamsOf<Path>>
  /** False lets each page replace the list. */
  isConcat?: boolean
  onSuccess?: (list: RowOf<Path>[]) => void
  /** Left out, it tells the learner; a list without rows says it by its `state`. */
  onFail?: (message: string) => void
}

/** Loads a server list page by page. */
export function usePageList<Path extends string>(options: Options<Path>) {
  const { url, isConcat = true, onSuccess, onFail = tell } = options
  const list = shallowRef<RowOf<Path>[]>([])
  const totalCount = ref(0)
  const isLoading = ref(false)
  const isFailed = ref(false)
  let params = options.param ?? {}
  let totalPages = 1
  let currentPage = 1
  /** Answers that were asked for before the list was cleared come too late. */
  let load = 0

  /** For `StateView`: why there are no rows. */
  const state = computed(() => {
    if (list.value.length) return undefined
    if (isLoading.value) return 'loading'
    return isFailed.value ? 'failed' : 'empty'
  })

  function tell(message: string) {
    if (list.value.length) layer.info(message)
  }

  async function getList() {
    const current = ++load
    isLoading.value = true
    const body = { pageNum: currentPage, pageSize: 20, ...params }
    const { resultCode, resultMsg, model } = await request.post<string>(url, body)
    if (current !== load) return
    isLoading.value = false
    isFailed.value = resultCode !== 'SUCCESS'
    if (isFailed.value) return onFail(resultMsg)

    const page = (model ?? {}) as Partial<Paged<RowOf<Path>>>
    const rows = page.datas ?? (Array.isArray(model) ? (model as RowOf<Path>[]) : [])
    const isEmpty = !(Number(page.totalCount) > 0) && !(Array.isArray(model) && model.length)
    if (isEmpty) list.value = []
    else list.value = isConcat && currentPage > 1 ? [...list.value, ...rows] : rows
    totalPages = page.totalPages ?? 0
    totalCount.value = page.totalCount ?? rows.length
    onSuccess?.(list.value)
  }

  /** After a failure it asks for the same page again, so that none is skipped. */
  async function nextPage() {
    if (isLoading.value) return
    if (!isFailed.value) {
      if (currentPage >= totalPages) return onFail('没有更多数据')
      currentPage++
    }
    await getList()
  }

  function clearList() {
    load++
    isLoading.value = false
    isFailed.value = false
    list.value = []
    totalPages = 1
    currentPage = 1
  }

  async function resetList() {
    clearList()
    await getList()
  }

  function setParams(changed: Partial<ParamsOf<Path>> = {}) {
    params = { ...params, ...changed }
  }

  return { list, totalCount, state, getList, nextPage, clearList, resetList, setParams }
}

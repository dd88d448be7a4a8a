import { computed, ref, shallowRef } from 'vue'
import type { ModelOf, ParamsOf } from '@/core/requests/calls'
import { request, type Steering } from '@/core/requests/request'

/** The newest answer to a call that a page repeats. A failure keeps the last good one, a late answer is dropped. */
export function useAnswer<Path extends string>(
  path: Path,
  params: () => ParamsOf<Path> & Steering,
  onFail?: (message: string) => void,
  method: 'get' | 'post' = 'post',
) {
  const data = shallowRef<ModelOf<Path> | null>(null)
  const isLoading = ref(false)
  const isFailed = ref(false)
  let newest = 0

  /** For `StateView`: why there is nothing to show. */
  const state = computed(() => {
    if (data.value) return undefined
    return isFailed.value && !isLoading.value ? 'failed' : 'loading'
  })

  async function load() {
    const mine = ++newest
    isLoading.value = true
    const { resultCode, resultMsg, model } = await request[method]<string>(path, params())
    if (mine !== newest) return
    isLoading.value = false
    isFailed.value = resultCode !== 'SUCCESS'
    if (isFailed.value) onFail?.(resultMsg)
    else data.value = model as ModelOf<Path>
  }

  /** For another exam or learner: what is there would mislead. */
  function clear() {
    newest++
    data.value = null
    isLoading.value = false
    isFailed.value = false
  }

  return { data, state, isFailed, load, clear }
}

import { ref, shallowRef } from 'vue'
import type { ModelOf, ParamsOf } from '@/core/calls'
import { request, type Steering } from '@/core/request'

/** The newest answer to a call that a page repeats. A failure keeps the last good one, a late answer is dropped. */
export function useAnswer<Path extends string>(path: Path, params: () => ParamsOf<Path> & Steering) {
  const data = shallowRef<ModelOf<Path> | null>(null)
  const isFailed = ref(false)
  let newest = 0

  async function load() {
    const mine = ++newest
    const { resultCode, model } = await request.post<string>(path, params())
    if (mine !== newest) return
    isFailed.value = resultCode !== 'SUCCESS'
    if (!isFailed.value) data.value = model as ModelOf<Path>
  }

  /** For another exam or learner: what is there would mislead. */
  function clear() {
    newest++
    data.value = null
    isFailed.value = false
  }

  return { data, isFailed, load, clear }
}

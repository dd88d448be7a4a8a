import { computed, ref, shallowRef } from 'vue'
import type { Envelope, EnvelopeOf, ModelOf, ParamsOf } from '@/core/requests/calls'
import { request, type Steering } from '@/core/requests/request'

export type Failure = Pick<Envelope, 'resultCode' | 'resultMsg' | 'friendlyMsg'>

/** Why there is nothing to show. An answer without a payload is "empty". */
export type AnswerState = 'loading' | 'failed' | 'empty' | undefined

/** The newest answer to a call that a page repeats. A failure keeps the last good one, a late answer is dropped. */
export function useAnswer<Path extends string>(
  path: Path,
  params: () => ParamsOf<Path> & Steering,
  onFail?: (message: string) => void,
  method: 'get' | 'post' = 'post',
) {
  const data = shallowRef<ModelOf<Path> | null>(null)
  /** What the answer tells beside its payload. */
  const extra = shallowRef<EnvelopeOf<Path>['extraDataMap']>()
  const isLoading = ref(false)
  const failure = shallowRef<Failure>()
  const isAnswered = ref(false)
  const isFailed = computed(() => Boolean(failure.value))
  /** The service's own words when it refused, for `StateView`. A call that got no answer has none. */
  const refusal = computed(() => (failure.value?.resultCode === 'fails' ? undefined : failure.value?.resultMsg))
  let newest = 0

  const state = computed((): AnswerState => {
    if (data.value) return undefined
    if (isLoading.value || !isAnswered.value) return 'loading'
    return isFailed.value ? 'failed' : 'empty'
  })

  async function load() {
    const mine = ++newest
    isLoading.value = true
    const { resultCode, resultMsg, friendlyMsg, model, extraDataMap } = await request[method]<string>(path, params())
    if (mine !== newest) return
    isLoading.value = false
    isAnswered.value = true
    failure.value = resultCode === 'SUCCESS' ? undefined : { resultCode, resultMsg, friendlyMsg }
    if (isFailed.value) return onFail?.(resultMsg)
    data.value = model as ModelOf<Path>
    extra.value = extraDataMap as typeof extra.value
  }

  /** For another exam or learner: what is there would mislead. */
  function clear() {
    newest++
    data.value = null
    extra.value = undefined
    isLoading.value = false
    isAnswered.value = false
    failure.value = undefined
  }

  return { data, extra, state, isFailed, failure, refusal, load, clear }
}

import { computed, ref, shallowRef } from 'vue'
import { ownerChange } from '@/core/exam/ownerChange'
import { time } from '@/core/formats/time'
import type { Envelope, EnvelopeOf, ModelOf } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request, type Steered } from '@/core/requests/request'
import { retryAfterLogin } from './retryAfterLogin'
import { usePageRefusal } from './usePageRefusal'

export type Failure = Pick<Envelope, 'resultCode' | 'resultMsg' | 'friendlyMsg'>

/** Why there is nothing to show. An answer without a payload, or with a list without rows, is "empty". */
export type AnswerState = 'loading' | 'failed' | 'empty' | undefined

/** The newest answer to a call that a page repeats. A failure keeps the last good one, a late answer is dropped. */
export function useAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path>,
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
  const pageRefusal = usePageRefusal()
  let newest = 0

  const state = computed((): AnswerState => {
    if (data.value) return Array.isArray(data.value) && !data.value.length ? 'empty' : undefined
    if (isLoading.value || !isAnswered.value) return 'loading'
    return isFailed.value ? 'failed' : 'empty'
  })

  async function load() {
    const mine = ++newest
    isLoading.value = true
    const { resultCode, resultMsg, friendlyMsg, model, extraDataMap } = await request.ask(path, params(), method)
    if (mine !== newest) return
    isLoading.value = false
    isAnswered.value = true
    failure.value = resultCode === 'SUCCESS' ? undefined : { resultCode, resultMsg, friendlyMsg }
    if (isFailed.value) {
      pageRefusal.value = isLost(resultCode) ? undefined : resultMsg || undefined
      return onFail?.(resultMsg)
    }
    data.value = model
    extra.value = extraDataMap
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

  retryAfterLogin(() => isFailed.value && !isLoading.value, load, 'last')

  return { data, extra, state, isFailed, failure, load, clear }
}

/**
 * For what is true of one day only, such as the days to an exam. Where today's can't be had nothing stands there, and
 * neither does what was said of another exam.
 */
export function useTodaysAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path>,
  onFail?: (message: string) => void,
) {
  const answer = useAnswer(path, params, onFail)
  const isOther = ownerChange(() => [time.getToday(), JSON.stringify(params())])

  function load() {
    if (isOther()) answer.clear()
    return answer.load()
  }

  return { ...answer, load }
}

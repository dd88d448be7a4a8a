import { computed, ref, shallowRef } from 'vue'
import { time } from '@/core/formats/time'
import type { Envelope, EnvelopeOf, ModelOf } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request, type Steered } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { retryAfterLogin } from './retryAfterLogin'
import { usePageRefusal } from './usePageRefusal'

export type Failure = Pick<Envelope, 'resultCode' | 'resultMsg' | 'friendlyMsg'>

/** Why there is nothing to show. An answer without a payload, or with a list without rows, is "empty". */
export type AnswerState = 'loading' | 'failed' | 'empty' | undefined

/**
 * The newest answer to a call that a page repeats. It belongs to its question: what the call sends, who asks, and the day.
 * The same question keeps it until the next good answer has come, another one drops it at once. Where `params` gives
 * false, nothing is asked, and nothing stands there.
 */
export function useAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path> | false,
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
  let asked = ''

  /** With the exam that the call leaves open, which is filled in when it is sent. */
  const questionOf = (given: ReturnType<typeof params>) =>
    JSON.stringify([userCache.getUserInfo()?.token, time.getToday(), given && request.getParam({ ...given })])

  const state = computed((): AnswerState => {
    if (data.value) return Array.isArray(data.value) && !data.value.length ? 'empty' : undefined
    if (isFailed.value) return isLoading.value ? 'loading' : 'failed'
    return isAnswered.value ? 'empty' : 'loading'
  })

  async function load() {
    const given = params()
    const question = questionOf(given)
    if (question !== asked) clear()
    asked = question
    if (!given) return
    const mine = ++newest
    isLoading.value = true
    const { resultCode, resultMsg, friendlyMsg, model, extraDataMap } = await request.ask(path, given, method)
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

  /** For what an action has made untrue. */
  function clear() {
    newest++
    data.value = null
    extra.value = undefined
    isLoading.value = false
    isAnswered.value = false
    failure.value = undefined
  }

  /** For what stays as it is: only another question is asked, or one that got no answer. */
  const loadOnce = async () => (data.value && asked === questionOf(params()) ? undefined : load())

  retryAfterLogin(() => isFailed.value && !isLoading.value, load, 'last')

  return { data, extra, state, isFailed, failure, load, loadOnce, clear }
}

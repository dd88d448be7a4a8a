import { computed, nextTick, ref, shallowRef, watch } from 'vue'
import { isOffline } from '@/kit/phone/device'
import { ownerChange } from '@/core/exam/ownerChange'
import { time } from '@/core/formats/time'
import { layer } from '@/core/messages/layer'
import type { Envelope, EnvelopeOf, ModelOf } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request, type Steered } from '@/core/requests/request'
import { followDeeds, isBare, keptAnswer, type Keeping } from './keptAnswers'
import { beAPart } from './missingParts'
import { retryAfterLogin } from './retryAfterLogin'
import { usePageRefusal } from './usePageRefusal'
import { withLoading } from './withLoading'

export type Failure = Pick<Envelope, 'resultCode' | 'resultMsg' | 'friendlyMsg'>

/** Why there is nothing to show. An answer without a payload, or with a list without rows, is "empty". */
export type AnswerState = 'loading' | 'failed' | 'empty' | undefined

/** The newest answer to a call that a page repeats. A failure keeps the last good one, a late answer is dropped. */
export function useAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path>,
  onFail?: (message: string) => void,
  method: 'get' | 'post' = 'post',
  keeping?: Keeping,
) {
  const data = shallowRef<ModelOf<Path> | null>(null)
  /** What the answer tells beside its payload. */
  const extra = shallowRef<EnvelopeOf<Path>['extraDataMap']>()
  const isLoading = ref(false)
  const failure = shallowRef<Failure>()
  const isAnswered = ref(false)
  /** The service has answered since the last `clear`, if only that there is nothing. */
  const isKnown = ref(false)
  /** False while only the last start's answer is there. */
  const isFresh = ref(false)
  const isFailed = computed(() => Boolean(failure.value))
  /** The service's own words when it refused. A call that got no answer has none. */
  const refusal = computed(() =>
    failure.value?.resultCode === 'fails' ? undefined : failure.value?.resultMsg || undefined,
  )
  const pageRefusal = usePageRefusal()
  const deeds = followDeeds()
  let newest = 0

  let owner = ''
  let place = ''

  /** Until the fresh answer is there, the last one stands in, and never another learner's or exam's. */
  function recall() {
    if (!keeping) return
    const kept = keptAnswer<ModelOf<Path>>(path, params(), keeping)
    if (!data.value || kept.owner !== owner) {
      data.value = kept.read() ?? (kept.wasGuests(place) ? data.value : null)
      isFresh.value = false
    }
    owner = kept.owner
    place = kept.place
    return kept
  }

  const state = computed((): AnswerState => {
    if (data.value) return Array.isArray(data.value) && !data.value.length ? 'empty' : undefined
    if (isLoading.value || !isAnswered.value) return 'loading'
    return isFailed.value ? 'failed' : 'empty'
  })

  async function load() {
    const mine = ++newest
    const kept = recall()
    if (deeds.areNew()) forgetEmpty()
    isLoading.value = true
    const answer = await request.ask(path, params(), method)
    if (mine !== newest) return
    isLoading.value = false
    isAnswered.value = true
    const { resultCode, resultMsg, friendlyMsg, model: fresh, extraDataMap } = answer
    failure.value = resultCode === 'SUCCESS' ? undefined : { resultCode, resultMsg, friendlyMsg }
    if (isFailed.value) {
      pageRefusal.value = refusal.value
      return onFail?.(resultMsg)
    }
    isFresh.value = isKnown.value = true
    deeds.catchUp()
    // What is drawn already isn't drawn again.
    if (!kept || JSON.stringify(fresh) !== JSON.stringify(data.value)) data.value = fresh
    kept?.keep(fresh)
    extra.value = extraDataMap
  }

  /** Where there was nothing, there may be what the learner has done or bought since. */
  function forgetEmpty() {
    if (!isBare(data.value)) return
    data.value = null
    isKnown.value = false
  }

  /** For another exam or learner: what is there would mislead. What was known of them takes its place. */
  function clear() {
    newest++
    if (!keeping || !keptAnswer(path, params(), keeping).wasGuests(place)) data.value = null
    extra.value = undefined
    isLoading.value = false
    isAnswered.value = isKnown.value = isFresh.value = false
    failure.value = undefined
    recall()
  }

  /** For a tab that is left: what fails there isn't missing under the next one. */
  function leave() {
    if (isFailed.value || isLoading.value) clear()
  }

  retryAfterLogin(() => isFailed.value && !isLoading.value, load, 'last')
  beAPart({ isMissing: () => state.value === 'failed' && !isKnown.value && isLost(failure.value!.resultCode), load })
  // What the last start left lacks prices and what was said of now, so it doesn't outlast a gap in the network.
  const isOld = () => isFailed.value && !isFresh.value && data.value
  if (keeping) watch(isOffline, (isOff) => !isOff && isOld() && load())

  return { data, extra, isFresh, state, isFailed, failure, refusal, load, clear, leave }
}

/**
 * As `useAnswer`, for what may show a day late: the last answer lies on the phone and stands there at once, until the
 * fresh one has come. So it is never for balances, rights, or what a tap acts on; prices are left out.
 */
export const useKeptAnswer = <Path extends string>(
  path: Path,
  params: () => Steered<Path>,
  onFail?: (message: string) => void,
  method: 'get' | 'post' = 'post',
) => useAnswer(path, params, onFail, method, 'phone')

/** The same for figures that change as the learner practises: known again until then, at most while the app runs. */
export const useOpenedAnswer = <Path extends string>(path: Path, params: () => Steered<Path>) =>
  useAnswer(path, params, undefined, 'post', 'start')

/** For what nobody misses where it can't be had: a failed call leaves nothing, not even the offer to load it again. */
export function useSpareAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path>,
  method: 'get' | 'post' = 'post',
  keeping?: Keeping,
) {
  const answer: ReturnType<typeof useAnswer<Path>> = useAnswer(path, params, () => answer.clear(), method, keeping)
  return answer
}

/**
 * For what is true of one day only, such as the days to an exam. Where today's can't be had nothing stands there, and
 * neither does what was said of another exam. It may be kept where `params` name the day.
 */
export function useTodaysAnswer<Path extends string>(
  path: Path,
  params: () => Steered<Path>,
  onFail?: (message: string) => void,
  keeping?: Keeping,
) {
  const answer = useAnswer(path, params, onFail, 'post', keeping)
  const isOther = ownerChange(() => [time.getToday(), JSON.stringify(params())])

  function load() {
    if (isOther()) answer.clear()
    return answer.load()
  }

  return { ...answer, load }
}

type Shown = Pick<ReturnType<typeof useAnswer>, 'data' | 'isFresh' | 'failure' | 'load'>

/**
 * For rows whose taps act on what they show: one on the last start's rows waits until the fresh ones say the same. Rows
 * may come from several answers.
 */
export async function holdTap(tap: Event, ...answers: Shown[]) {
  const known = answers.filter(({ data, isFresh }) => data.value && !isFresh.value)
  if (!known.length) return
  tap.stopPropagation()
  const row = tap.target as Element
  const shown = row.textContent
  await withLoading('', Promise.all(known.map(({ load }) => load())))
  await nextTick()
  const old = known.find(({ isFresh }) => !isFresh.value)
  if (!old) {
    if (row.isConnected && row.textContent === shown) row.dispatchEvent(new MouseEvent('click', tap))
  } else if (old.failure.value) layer.info(old.failure.value.resultMsg)
}

import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { api } from '@/config/api'
import type { AdContent } from '@/core/ads/adTrack'
import { time } from '@/core/formats/time'
import { keptAnswer } from '@/core/loading/keptAnswers'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

interface Options {
  seatId: MaybeRefOrGetter<string | number>
  /** Path of the exam; "0" asks for what the seat shows without one. Nothing loads while it is empty. */
  envId: MaybeRefOrGetter<string | undefined>
  /** Shows its last answer until the fresh one is there, also at the next start. */
  isKept?: boolean
}

/** Without the service's word of now, what it told of may be over. */
const withoutPast = (seat: AdContent): AdContent => ({
  ...seat,
  content:
    seat.content && seat.content.filter(({ endTime }) => !endTime || time.readDate(endTime).getTime() > Date.now()),
})

/** What an ad seat shows for an exam. A failed load empties it, unless `isKept` lets its last answer stand. */
export function useAdSeat({ seatId, envId, isKept }: Options) {
  const seat = shallowRef<AdContent>({})
  /** Also by the answer of the last start. Until then nobody knows whether the seat is empty. */
  const isLoaded = ref(false)
  /** The last load failed. */
  const isMissed = ref(false)
  const items = computed(() => (seat.value.tmplType && seat.value.content) || [])
  let place = ''

  function params() {
    const env = toValue(envId)
    return { seatId: toValue(seatId), ...(env !== '0' && { envId: env }) }
  }

  /** Shows what the phone knows, unless it shows this exam and learner already. */
  function recall() {
    if (!isKept || !toValue(envId)) return
    const kept = keptAnswer<AdContent>(api.NewComm.LOAD_CONTENT, params())
    if (kept.place !== place) {
      const known = kept.read()
      seat.value = known ? withoutPast(known) : {}
      isLoaded.value = Boolean(known)
    }
    place = kept.place
    return kept
  }

  /** When the exam or the learner changes meanwhile, the answer is dropped and the seat asked again. */
  async function ask(): Promise<void> {
    const env = toValue(envId)
    if (!env) return
    const kept = recall()
    const { resultCode, model } = await request.post(api.NewComm.LOAD_CONTENT, params())
    if (env !== toValue(envId) || kept?.place !== recall()?.place) return ask()
    isLoaded.value = true
    isMissed.value = resultCode !== 'SUCCESS'
    if (kept && isMissed.value) return void (seat.value = withoutPast(seat.value))
    const fresh = (!isMissed.value && model) || {}
    if (JSON.stringify(fresh) !== JSON.stringify(seat.value)) seat.value = fresh
    kept?.keep(fresh)
  }

  let loading: Promise<void> | undefined
  async function load() {
    recall()
    // An empty load must not count as under way: the exam may be chosen in the same moment.
    if (toValue(envId)) await (loading ??= ask().finally(() => (loading = undefined)))
  }

  /** For a tap that finds nothing here. What got no answer is asked for again, so that the next tap finds it. */
  function tellEmpty(emptyText = '暂无数据') {
    layer.info(isMissed.value ? '网络出错了，请重试' : emptyText)
    if (isMissed.value) void load()
  }

  return { seat, items, isLoaded, isMissed, recall, load, tellEmpty }
}

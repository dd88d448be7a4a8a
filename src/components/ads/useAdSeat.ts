import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { api } from '@/config/api'
import type { AdContent } from '@/core/ads/adTrack'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

interface Options {
  seatId: MaybeRefOrGetter<string | number>
  /** Path of the exam; "0" asks for what the seat shows without one. Nothing loads while it is empty. */
  envId: MaybeRefOrGetter<string | undefined>
}

/** What an ad seat shows for an exam. A failed load empties it. */
export function useAdSeat({ seatId, envId }: Options) {
  const seat = shallowRef<AdContent>({})
  /** Until then nobody knows whether the seat is empty. */
  const isLoaded = ref(false)
  /** The last load failed. */
  const isMissed = ref(false)
  const items = computed(() => (seat.value.tmplType && seat.value.content) || [])

  /** When the exam changes meanwhile, the answer is dropped and the seat asked again. */
  async function ask(): Promise<void> {
    const env = toValue(envId)
    if (!env) return
    const params = { seatId: toValue(seatId), ...(env !== '0' && { envId: env }) }
    const { resultCode, model } = await request.post(api.NewComm.LOAD_CONTENT, params)
    if (env !== toValue(envId)) return ask()
    isLoaded.value = true
    isMissed.value = resultCode !== 'SUCCESS'
    seat.value = (!isMissed.value && model) || {}
  }

  let loading: Promise<void> | undefined
  async function load() {
    // An empty load must not count as under way: the exam may be chosen in the same moment.
    if (toValue(envId)) await (loading ??= ask().finally(() => (loading = undefined)))
  }

  /** For a tap that finds nothing here. What got no answer is asked for again, so that the next tap finds it. */
  function tellEmpty(emptyText = '暂无数据') {
    layer.info(isMissed.value ? '网络出错了，请重试' : emptyText)
    if (isMissed.value) void load()
  }

  return { seat, items, isLoaded, isMissed, load, tellEmpty }
}

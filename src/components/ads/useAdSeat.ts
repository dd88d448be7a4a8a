import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { api } from '@/config/api'
import type { AdContent } from '@/core/ads/adTrack'
import { request } from '@/core/requests/request'

interface Options {
  seatId: MaybeRefOrGetter<string | number>
  /** Path of the exam; "0" asks for what the seat shows without one. Nothing loads while it is empty. */
  envId: MaybeRefOrGetter<string | undefined>
}

/** What an ad seat shows for an exam. A failed load empties it. */
export function useAdSeat({ seatId, envId }: Options) {
  const seat = shallowRef<AdContent>({})
  const isLoaded = ref(false)
  const items = computed(() => (seat.value.tmplType && seat.value.content) || [])

  /** When the exam changes meanwhile, the answer is dropped and the seat asked again. */
  async function ask(): Promise<void> {
    const env = toValue(envId)
    if (!env) return
    const params = { seatId: toValue(seatId), ...(env !== '0' && { envId: env }) }
    const answer = await request.model(api.NewComm.LOAD_CONTENT, params)
    if (env !== toValue(envId)) return ask()
    seat.value = answer ?? {}
    isLoaded.value = true
  }

  let loading: Promise<void> | undefined
  const load = () => (loading ??= ask().finally(() => (loading = undefined)))

  return { seat, items, isLoaded, load }
}

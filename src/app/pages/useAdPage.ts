import { ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/page'
import { api } from '@/config/api'
import { adHelper } from '@/core/adHelper'
import { readQuery } from '@/core/address'
import type { AdItem } from '@/core/adTrack'
import { request } from '@/core/request'
import { userCache } from '@/core/userCache'

/** An advertisement on a page of its own. */
export function useAdPage() {
  const ad = shallowRef<AdItem>({})
  const state = ref<'loading' | 'empty' | 'failed'>()
  let seat: { seatId: string; envId?: string } | undefined

  onLoad((query) => {
    const { seatId, classifyId, envId } = readQuery(query)
    if (!seatId) return void (state.value = 'empty')
    const environment = classifyId || envId || userCache.getExamClass()?.classifyId
    seat = Number(environment) === 0 ? { seatId } : { seatId, envId: environment }
    void load()
  })

  async function load() {
    if (!seat || state.value === 'loading') return
    state.value = 'loading'
    const answer = await request.model(api.Comm.LOAD_CONTENT, seat)
    ad.value = (answer?.content || [])[0] ?? {}
    state.value = !answer ? 'failed' : Object.keys(ad.value).length ? undefined : 'empty'
  }

  return { ad, state, load, open: () => adHelper.go(ad.value) }
}

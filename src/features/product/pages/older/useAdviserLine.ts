/*
 * Finds the ad seat that fits the product and keeps its first item as the adviser's line. The
 * seat's number follows the product, but the content is fetched only when `loadAdver` is called,
 * which has to be after the product has loaded.
 */
import { computed, shallowRef } from 'vue'
import { api } from '@/config/api'
import type { AdContent, AdItem } from '@/core/ads/adTrack'
import { own } from '@/core/edition/edition'
import { request } from '@/core/requests/request'
import type { ShownProduct } from '../../useProduct'
import type { Face } from './face'

const firstItemOf = (seat: AdContent | null) => seat?.content?.[0] as AdItem | undefined

/** The ad seat that names the product's adviser. An empty or failed answer keeps the one before. */
export function useAdviserLine({ productDetail, isFree, isOpenClass }: ShownProduct, { isWeb }: Face) {
  const seat = shallowRef<AdContent>({})
  const seatId = computed(() => {
    const ownSeat = isWeb ? undefined : own('productAdviser')
    // An edition's own seat replaces 1078 and 1075, but not the 1077 of an open class that costs
    // something.
    if (isFree.value) return ownSeat ?? 1078
    return isOpenClass.value ? 1077 : (ownSeat ?? 1075)
  })

  async function loadAdver() {
    const classifyId = productDetail.value?.product?.classifyId
    if (classifyId === undefined) return
    const answer = await request.model(api.Comm.LOAD_CONTENT, { seatId: seatId.value, envId: classifyId })
    const item = firstItemOf(answer)
    // Off the web face an item without a text shows its title instead.
    const text = item?.text || (isWeb ? '' : item?.title)
    // Replaces the whole object, since a `shallowRef` does not notice changes inside it.
    if (text) seat.value = { ...answer, content: [{ ...item, text, classifyId }] }
  }

  return { seat, seatId, addwxObj: computed(() => firstItemOf(seat.value)), loadAdver }
}

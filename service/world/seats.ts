import type { AdContent } from '@/core/ads/adTrack'
import type { Context, Place } from '../protocol/answers'

const rooms = import.meta.glob<{ default: Record<number, Place> }>(['../seats/*.ts', '!../**/*.test.ts'], {
  eager: true,
})
const places = new Map(Object.values(rooms).flatMap((room) => Object.entries(room.default)))

/** What a place shows to this learner, in the form that the app expects of a seat. */
export function contentOf(seatId: string, call: Context): AdContent {
  const place = places.get(seatId)
  const seat = typeof place === 'function' ? place(call) : place
  const adId = Number(seatId) * 100
  return {
    adId,
    seatName: seat?.name ?? '',
    tmplType: seat ? (seat.tmplType ?? 'ImgText') : '',
    showRate: seat?.showRate ?? 'Every',
    content: seat?.content.map((item, index) => ({ adId: adId + index, isLogin: 'N', ...item })) ?? [],
  }
}

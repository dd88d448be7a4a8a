import type { AdContent, AdItem } from '@/core/adTrack'
import type { Context } from '../answers'

/** An advertisement's place in the app. `null` leaves it empty, as for learners whom it doesn't concern. */
export interface Seat {
  name: string
  /** How the place shows its items; only some places care. */
  tmplType?: 'Text' | 'ImgText' | 'Loop' | 'Lunbo'
  showRate?: string
  content: AdItem[]
}

type Place = Seat | ((call: Context) => Seat | null)

/** What a room shows in its advertisement places, by the number of the place. */
export const seats = (table: Record<number, Place>) => table

const rooms = import.meta.glob<{ default: Record<number, Place> }>('../seats/*.ts', { eager: true })
const places = new Map(Object.values(rooms).flatMap((room) => Object.entries(room.default)))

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
